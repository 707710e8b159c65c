import { defineAsyncComponent } from 'vue'
import { lazyView } from '@/common/ui/lazy/lazyView'
import type { StatusMap } from '../../core/statusView'

export const statusComponents = {
  UpBusinessStatus: lazyView(() => import('./UpBusinessStatus.vue')),
  BusinessStatus: defineAsyncComponent(() => import('./BusinessStatus.vue')),
  BusinessStatusSelect: defineAsyncComponent(() => import('./BusinessStatusSelect.vue')),
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    UpBusinessStatus: {
      instantRoute: string
      businessId: string
      menuId: string
      objectParams: StatusMap
      onSaveAfter?: () => void
      onClose?: () => void
    }
  }
}

declare module 'vue' {
  interface GlobalComponents {
    BusinessStatus: typeof statusComponents.BusinessStatus
    BusinessStatusSelect: typeof statusComponents.BusinessStatusSelect
  }
}
