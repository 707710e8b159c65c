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
    /** Brings its own popup, which `open(request)` shows. */
    AddRelation: {
      onSaveAfter?: (request: RelationRequest, answer: BusinessSaveResult) => void
      onClose?: () => void
    }
    /** Brings its own sheet, which `openOpt()` shows. */
    ShowMoreRelation: {
      menuId: string
      onShowListClick?: (menu: RelatedMenu) => void
      onMoreOptClick?: (menu: RelatedMenu, index: number) => void
    }
  }
}
