import { lazyView } from '@/common/ui/lazy/lazyView'
import type { PayBusinessInfo } from '../receipt/payBusinessInfo'
import type { RecordFormProps } from './hostProps'

export const sendingComponents = {
  PublishForm: lazyView(() => import('../share/PublishForm.vue')),
  RemindForm: lazyView(() => import('../remind/RemindForm.vue')),
  CreateOrderDetail: lazyView(() => import('../receipt/CreateOrderDetail.vue')),
  PayOrderList: lazyView(() => import('../receipt/PayOrderList.vue')),
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    PublishForm: Required<RecordFormProps>
    RemindForm: Required<RecordFormProps>
    CreateOrderDetail: {
      businessInfo: PayBusinessInfo & { instantRoute: string }
      onConfirm?: () => void
      onClose?: () => void
    }
    PayOrderList: { businessInfo: PayBusinessInfo; onClose?: () => void }
  }
}
