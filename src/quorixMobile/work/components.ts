import { lazyView } from '@/common/ui/lazy/lazyView'
import type { HomeListProps } from './collection/home/homeListProps'
import { targetComponents } from './targets/components'

export const homeListComponents = {
  RecueillirTop: lazyView(() => import('./collection/home/RecueillirTop.vue')),
  RecueillirRecently: lazyView(() => import('./collection/home/RecueillirRecently.vue')),
}

export const workComponents = { ...homeListComponents, ...targetComponents }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    RecueillirTop: HomeListProps
    RecueillirRecently: HomeListProps
  }
}
