import { defineAsyncComponent } from 'vue'
import { lazyView } from '@/common/ui/lazy/lazyView'

export const businessComponents = {
  ApplicationAdd: lazyView(() => import('./add/ErpFormAdd.vue')),
  ApplicationDetail: lazyView(() => import('./detail/ErpFormDetail.vue')),
  FormListComponent: lazyView(() => import('./list/FormListComponent.vue')),
  WqProgress: defineAsyncComponent(() => import('@/common/ui/progress/WqProgress.vue')),
  AddRelation: lazyView(() => import('./relations/AddRelation.vue')),
  ShowMoreRelation: lazyView(() => import('./relations/ShowMoreRealtion.vue')),
  UpBusinessStatus: lazyView(() => import('./shared/status/UpBusinessStatus.vue')),
  BusinessStatus: defineAsyncComponent(() => import('./shared/status/BusinessStatus.vue')),
  BusinessStatusSelect: defineAsyncComponent(() => import('./shared/status/BusinessStatusSelect.vue')),
}
