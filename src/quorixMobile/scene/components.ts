import { diagramComponents } from './viewer/components'

export const sceneComponents = {
  ...diagramComponents,
}
