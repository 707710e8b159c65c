// Views that buttons open although nobody registers them yet; a press answers "暂不支持该功能！".
// Whoever builds one moves its declaration beside its registration.

export interface RecordAddress {
  instantRoute: string
  businessId: string
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    FlowDataView: RecordAddress & { iscomponent?: boolean }
  }
}
