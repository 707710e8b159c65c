import { homeListComponents } from './collection/home/components'

export const workComponents = {
  ...homeListComponents,
}
