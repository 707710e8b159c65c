import { lazyView } from '@/common/ui/lazy/lazyView'

export const membershipEmbeds = { OuterUserApply: lazyView(() => import('./review/OuterUserApply.vue')) }
