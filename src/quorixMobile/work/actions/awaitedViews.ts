// Views that actions open although nobody registers them yet; a tap answers "暂不支持该功能！".
// Whoever builds one moves its declaration beside its registration.

export interface TargetDetailProps {
  workId: string
  businessId: string
  menuId: string
  instantRoute: string
  title: string
  workPath?: string
  cancel?: () => void
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    TargetDetail: TargetDetailProps
  }
}
