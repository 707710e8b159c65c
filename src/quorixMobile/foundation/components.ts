import { defineAsyncComponent } from 'vue'
import { helpComponents } from './help/components'
import { recordComponents } from './records/components'

const WqVanPopup = defineAsyncComponent(() => import('@/common/ui/popup/WqVanPopup.vue'))

export const foundationComponents = {
  ...helpComponents,
  ...recordComponents,
  WqVanPopup,
  VanPopup: WqVanPopup,
  NetworkError: defineAsyncComponent(() => import('@/common/ui/status/NetworkError.vue')),
  BusinessIcon: defineAsyncComponent(() => import('./buttons/BusinessIcon.vue')),
  WqProgress: defineAsyncComponent(() => import('@/common/ui/progress/WqProgress.vue')),
  AppProgress: defineAsyncComponent(() => import('@/common/ui/progress/AppProgress.vue')),
}
