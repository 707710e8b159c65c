import { businessComponents } from './business/components'
import { formEngineComponents } from './form-engine/components'
import { foundationComponents } from './foundation/components'

/** The components that are known by name everywhere: as tags, to the popup service, and across subjects. */
export const globalComponents = { ...foundationComponents, ...formEngineComponents, ...businessComponents }
