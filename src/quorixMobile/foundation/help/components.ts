import { lazyPart } from '@/common/ui/lazy/lazyPart'

export const helpComponents = { HelpComponentView: lazyPart(() => import('./HelpIndex.vue')) }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    HelpComponentView: { helpCode: string }
  }
}

declare module 'vue' {
  // Other features can use this component in their templates without importing it.
  interface GlobalComponents {
    HelpComponentView: typeof helpComponents.HelpComponentView
  }
}
