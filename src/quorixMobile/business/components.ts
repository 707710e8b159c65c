// The components of this folder that other features open by name, or use as tags in their templates.
import { defineAsyncComponent } from 'vue'
import { lazyPart } from '@/common/ui/lazy/lazyPart'
import { lazyView } from '@/common/ui/lazy/lazyView'
import type { RelatedMenu } from '@/quorixMobile/foundation/types/menu'
import type { BusinessSaveResult } from '@/quorixMobile/foundation/types/record'
import type { AddProps } from './add/addProps'
import type { StatusMap } from './core/statusView'
import type { DetailProps } from './detail/detailProps'
import type { ListProps } from './list/listProps'
import type { ReadUserProps } from './panels/readers/useReaders'
import type { PayBusinessInfo } from './panels/receipt/payBusinessInfo'
import type { RecordFormProps } from './panels/sending/getRecordIdAndExits'
import type { RelationRequest } from './relations/relationRequest'

export const businessComponents = {
  AddRelation: lazyView(() => import('./relations/AddRelation.vue')),
  ApplicationAdd: lazyView(() => import('./add/ErpFormAdd.vue')),
  ApplicationDetail: lazyView(() => import('./detail/ErpFormDetail.vue')),
  BusinessStatus: defineAsyncComponent(() => import('./shared/status/BusinessStatus.vue')),
  BusinessStatusSelect: defineAsyncComponent(() => import('./shared/status/BusinessStatusSelect.vue')),
  CreateOrderDetail: lazyView(() => import('./panels/receipt/CreateOrderDetail.vue')),
  FormListComponent: lazyView(() => import('./list/FormListComponent.vue')),
  PayOrderList: lazyView(() => import('./panels/receipt/PayOrderList.vue')),
  PublishForm: lazyView(() => import('./panels/share/PublishForm.vue')),
  ReadUser: lazyView(() => import('./panels/readers/ReadUser.vue')),
  RecordWork: lazyPart(() => import('./panels/work/RecordWork.vue')),
  RemindForm: lazyView(() => import('./panels/remind/RemindForm.vue')),
  ShowMoreRelation: lazyView(() => import('./relations/ShowMoreRealtion.vue')),
  UpBusinessStatus: lazyView(() => import('./shared/status/UpBusinessStatus.vue')),
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    /** This component contains its own popup. Call its method `open(request)` to show it. */
    AddRelation: {
      onSaveAfter?: (request: RelationRequest, answer: BusinessSaveResult) => void
      onClose?: () => void
    }
    ApplicationAdd: AddProps & { instantRoute?: unknown }
    ApplicationDetail: DetailProps
    CreateOrderDetail: {
      businessInfo: PayBusinessInfo & { instantRoute: string }
      onConfirm?: () => void
      onClose?: () => void
    }
    FormListComponent: ListProps & { onCancel?: () => void }
    PayOrderList: { businessInfo: PayBusinessInfo; onClose?: () => void }
    PublishForm: Required<RecordFormProps>
    ReadUser: Required<ReadUserProps> & { onClose?: () => void }
    RemindForm: Required<RecordFormProps>
    /** This component contains its own sheet. Call its method `openOpt()` to show it. */
    ShowMoreRelation: {
      menuId: string
      onShowListClick?: (menu: RelatedMenu) => void
      onMoreOptClick?: (menu: RelatedMenu, index: number) => void
    }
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
    ApplicationAdd: typeof businessComponents.ApplicationAdd
    ApplicationDetail: typeof businessComponents.ApplicationDetail
    BusinessStatus: typeof businessComponents.BusinessStatus
    BusinessStatusSelect: typeof businessComponents.BusinessStatusSelect
    FormListComponent: typeof businessComponents.FormListComponent
    RecordWork: typeof businessComponents.RecordWork
  }
}
