import { dataViewComponents } from './pages/components'
import { diagramComponents } from './viewer/components'

export const sceneComponents = {
  ...dataViewComponents,
  ...diagramComponents,
}
