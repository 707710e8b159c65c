import { lazyPart } from '@/common/ui/lazy/lazyPart'

export const helpComponents = { HelpComponentView: lazyPart(() => import('./HelpIndex.vue')) }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    HelpComponentView: { helpCode: string }
  }
}

declare module 'vue' {
  // Templates of other features can use this component as a tag without importing it.
  interface GlobalComponents {
    HelpComponentView: typeof helpComponents.HelpComponentView
  }
}
