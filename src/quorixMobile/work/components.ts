import { homeListComponents } from './collection/home/components'
import { targetComponents } from './targets/components'

export const workComponents = {
  ...homeListComponents,
  ...targetComponents,
}
