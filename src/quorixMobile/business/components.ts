import { defineAsyncComponent } from 'vue'

export const businessComponents = {
  BusinessStatus: defineAsyncComponent(() => import('./shared/status/BusinessStatus.vue')),
  BusinessStatusSelect: defineAsyncComponent(() => import('./shared/status/BusinessStatusSelect.vue')),
}
