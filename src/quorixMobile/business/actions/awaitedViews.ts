// Views that buttons open although nobody registers them yet; a press answers "暂不支持该功能！".
// Whoever builds one moves its declaration beside its registration.

export interface RecordAddress {
  instantRoute: string
  businessId: string
}

interface RecordFormProps extends RecordAddress {
  goBack: () => void
  saveCallback: () => void
}

export interface PayBusinessInfo {
  businessId: string
  businessName?: string
  applicationId?: string
  /** The record's menu. */
  moduleId: string
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    RemindForm: RecordFormProps
    PublishForm: RecordFormProps
    FlowDataView: RecordAddress & { iscomponent?: boolean }
    PayOrderList: { businessInfo: PayBusinessInfo; onClose?: () => void }
    CreateOrderDetail: {
      businessInfo: PayBusinessInfo & { instantRoute: string }
      onConfirm?: () => void
      onClose?: () => void
    }
  }
}
