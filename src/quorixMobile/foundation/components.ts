import { defineAsyncComponent } from 'vue'
import WqVanPopup from '@/common/ui/popup/WqVanPopup.vue'

export const foundationComponents = {
  WqVanPopup,
  NetworkError: defineAsyncComponent(() => import('@/common/ui/status/NetworkError.vue')),
  BusinessIcon: defineAsyncComponent(() => import('./buttons/BusinessIcon.vue')),
  AppProgress: defineAsyncComponent(() => import('./progress/AppProgress.vue')),
}
