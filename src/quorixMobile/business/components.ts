import { defineAsyncComponent } from 'vue'

export const businessComponents = {
  WqProgress: defineAsyncComponent(() => import('./shared/WqProgress.vue')),
  BusinessStatus: defineAsyncComponent(() => import('./shared/status/BusinessStatus.vue')),
  BusinessStatusSelect: defineAsyncComponent(() => import('./shared/status/BusinessStatusSelect.vue')),
}
