import { lazyView } from '@/common/ui/lazy/lazyView'
import type { HomeListProps } from './homeListProps'

export const homeListComponents = {
  RecueillirTop: lazyView(() => import('./RecueillirTop.vue')),
  RecueillirRecently: lazyView(() => import('./RecueillirRecently.vue')),
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    RecueillirTop: HomeListProps
    RecueillirRecently: HomeListProps
  }
}
