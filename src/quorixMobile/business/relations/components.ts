import { lazyView } from '@/common/ui/lazy/lazyView'
import type { RelatedMenu } from '@/quorixMobile/foundation/types/menu'
import type { BusinessSaveResult } from '@/quorixMobile/foundation/types/record'
import type { RelationRequest } from './relationRequest'

export const relationComponents = {
  AddRelation: lazyView(() => import('./AddRelation.vue')),
  ShowMoreRelation: lazyView(() => import('./ShowMoreRealtion.vue')),
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    /** This component contains its own popup. Call its method `open(request)` to show it. */
    AddRelation: {
      onSaveAfter?: (request: RelationRequest, answer: BusinessSaveResult) => void
      onClose?: () => void
    }
    /** This component contains its own sheet. Call its method `openOpt()` to show it. */
    ShowMoreRelation: {
      menuId: string
      onShowListClick?: (menu: RelatedMenu) => void
      onMoreOptClick?: (menu: RelatedMenu, index: number) => void
    }
  }
}
