import { lazyView } from '@/common/ui/lazy/lazyView'

export const diagramComponents = {
  'business-flow': lazyView(() => import('./BusinessFlow.vue')),
  'draw-business-flow': lazyView(() => import('../designer/DrawBusinessFlow.vue')),
  GuideFlow: lazyView(() => import('../pages/BusinessFlowLogicViewPage.vue')),
}

declare module 'vue' {
  // An application's home shows it as a tag.
  interface GlobalComponents {
    GuideFlow: typeof diagramComponents.GuideFlow
  }
}
