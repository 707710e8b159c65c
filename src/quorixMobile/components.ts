import { businessComponents } from './business/components'
import { formEngineComponents } from './form-engine/components'
import { foundationComponents } from './foundation/components'
import type { AsDeclared } from './foundation/popup/globalViews'
import { sceneComponents } from './scene/components'
import { styleComponents } from './style-view/components'
import { workComponents } from './work/components'

const components = {
  ...foundationComponents,
  ...formEngineComponents,
  ...businessComponents,
  ...sceneComponents,
  ...styleComponents,
  ...workComponents,
}

/**
 * All components that are registered globally. Any template can use them as a tag, and `$wqpop` opens them by
 * name. In this way, features use each other's views without importing them.
 */
export const globalComponents = components satisfies AsDeclared<typeof components>
