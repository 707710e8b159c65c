import { lazyView } from '@/common/ui/lazy/lazyView'
import type { BusinessRecord } from '../types/record'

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

export const recordComponents = { CheckFormList: lazyView(() => import('./CheckFormList.vue')) }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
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
