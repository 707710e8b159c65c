import { defineAsyncComponent } from 'vue'

export const businessComponents = {
  ApplicationAdd: defineAsyncComponent(() => import('./add/ErpFormAdd.vue')),
  ApplicationDetail: defineAsyncComponent(() => import('./detail/ErpFormDetail.vue')),
  FormListComponent: defineAsyncComponent(() => import('./list/FormListComponent.vue')),
  WqProgress: defineAsyncComponent(() => import('./shared/WqProgress.vue')),
  AddRelation: defineAsyncComponent(() => import('./relations/AddRelation.vue')),
  ShowMoreRelation: defineAsyncComponent(() => import('./relations/ShowMoreRealtion.vue')),
  UpBusinessStatus: defineAsyncComponent(() => import('./shared/status/UpBusinessStatus.vue')),
  BusinessStatus: defineAsyncComponent(() => import('./shared/status/BusinessStatus.vue')),
  BusinessStatusSelect: defineAsyncComponent(() => import('./shared/status/BusinessStatusSelect.vue')),
}
