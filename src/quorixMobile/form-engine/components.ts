import { lazyView } from '@/quorixMobile/foundation/lazy/lazyView'

const FmMobileForm = lazyView(() => import('./mobile/FmMobileForm.vue'))

export const formEngineComponents = { FmMobileForm }
