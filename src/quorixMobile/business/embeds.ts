import { lazyView } from '@/common/ui/lazy/lazyView'

export const businessEmbeds = {
  CustomForm: lazyView(() => import('./actions/CustomForm.vue')),
  PublishForm: lazyView(() => import('./panels/share/PublishForm.vue')),
  RemindForm: lazyView(() => import('./panels/remind/RemindForm.vue')),
  ShareForm: lazyView(() => import('./panels/share/ShareForm.vue')),
}
