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

/** The components that are known by name everywhere: as tags, to the popup service, and across subjects. */
export const globalComponents = components satisfies AsDeclared<typeof components>
