import { lazyView } from '@/common/ui/lazy/lazyView'
import { peopleComponents } from './mobile/people/components'

const FmMobileForm = lazyView(() => import('./mobile/FmMobileForm.vue'))

export const formEngineComponents = { ...peopleComponents, FmMobileForm }
