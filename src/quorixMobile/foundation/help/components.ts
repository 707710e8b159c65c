import { lazyPart } from '@/common/ui/lazy/lazyPart'

export const helpComponents = { HelpComponentView: lazyPart(() => import('./HelpIndex.vue')) }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    HelpComponentView: { helpCode: string }
  }
}

declare module 'vue' {
  // Other subjects use it as a tag.
  interface GlobalComponents {
    HelpComponentView: typeof helpComponents.HelpComponentView
  }
}
