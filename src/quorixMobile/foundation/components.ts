import { defineAsyncComponent } from 'vue'
import { lazyPart } from '@/common/ui/lazy/lazyPart'
import { lazyView } from '@/common/ui/lazy/lazyView'
import type { BusinessRecord } from './types/record'

const WqVanPopup = defineAsyncComponent(() => import('@/common/ui/popup/WqVanPopup.vue'))

export const foundationComponents = {
  HelpComponentView: lazyPart(() => import('./help/HelpIndex.vue')),
  CheckFormList: lazyView(() => import('./records/CheckFormList.vue')),
  WqVanPopup,
  VanPopup: WqVanPopup,
  NetworkError: defineAsyncComponent(() => import('@/common/ui/status/NetworkError.vue')),
  BusinessIcon: defineAsyncComponent(() => import('./buttons/BusinessIcon.vue')),
  WqProgress: defineAsyncComponent(() => import('@/common/ui/progress/WqProgress.vue')),
  AppProgress: defineAsyncComponent(() => import('@/common/ui/progress/AppProgress.vue')),
}

export interface CheckFormListProps {
  menuId?: string
  title?: string
  /** The text of the button that confirms the selection. The default is "绑定". */
  buttonName?: string
  /** If "checkbox" (the default), the user can select several records. With any other value, only one. */
  selectType?: string
  /** True while the parent component sends the selected records to the server. */
  busy?: boolean
  /** Closes the view. `$wqpop`, which opens the view, passes this function. */
  cancel?: () => void
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    HelpComponentView: { helpCode: string }
    CheckFormList: CheckFormListProps & {
      /**
       * Called with the selected records, in the order in which the user has selected them. The list may be
       * empty. The view stays open until the caller closes it.
       */
      onBindBusiness?: (selected: BusinessRecord[]) => void
      onCancel?: () => void
    }
  }
}

declare module 'vue' {
  // Other features can use this component in their templates without importing it.
  interface GlobalComponents {
    HelpComponentView: typeof foundationComponents.HelpComponentView
  }
}
