import { lazyView } from '@/common/ui/lazy/lazyView'
import type { BusinessRecord } from '../types/record'

export interface CheckFormListProps {
  menuId?: string
  title?: string
  /** The text of the button below the list. The default is "绑定". */
  buttonName?: string
  /** With "checkbox", the default, the user can select several records. With any other value, only one. */
  selectType?: string
  /** True while the parent component sends the selected records. */
  busy?: boolean
  /** Closes the panel. The popup service passes this function. */
  cancel?: () => void
}

export const recordComponents = { CheckFormList: lazyView(() => import('./CheckFormList.vue')) }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    CheckFormList: CheckFormListProps & {
      /**
       * Called with the selected records, in the order of selection. The list may be empty. The caller has to
       * close the view.
       */
      onBindBusiness?: (selected: BusinessRecord[]) => void
      onCancel?: () => void
    }
  }
}
