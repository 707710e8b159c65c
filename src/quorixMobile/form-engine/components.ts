import { lazyView } from '@/common/ui/lazy/lazyView'

const FmMobileForm = lazyView(() => import('./mobile/FmMobileForm.vue'))

export const formEngineComponents = { FmMobileForm }
