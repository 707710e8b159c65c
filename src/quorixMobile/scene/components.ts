import { lazyView } from '@/common/ui/lazy/lazyView'
import type { DataViewProps } from './state/startScene'

export const sceneComponents = {
  FlowDataView: lazyView(() => import('./pages/FlowDataView.vue')),
  GuideFlow: lazyView(() => import('./pages/BusinessFlowLogicViewPage.vue')),
  'business-flow': lazyView(() => import('./viewer/BusinessFlow.vue')),
  'draw-business-flow': lazyView(() => import('./designer/DrawBusinessFlow.vue')),
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    FlowDataView: DataViewProps & { iscomponent?: boolean; cancel?: () => void }
  }
}

declare module 'vue' {
  // These components are used in templates without an import.
  interface GlobalComponents {
    FlowDataView: typeof sceneComponents.FlowDataView
    GuideFlow: typeof sceneComponents.GuideFlow
  }
}
