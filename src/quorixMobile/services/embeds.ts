import { lazyView } from '@/common/ui/lazy/lazyView'

export const serviceEmbeds = { RecityFeedback: lazyView(() => import('./feedback/RecityFeedback.vue')) }
