import { lazyView } from '@/common/ui/lazy/lazyView'

export const businessEmbeds = {
  CustomForm: lazyView(() => import('./actions/CustomForm.vue')),
}
