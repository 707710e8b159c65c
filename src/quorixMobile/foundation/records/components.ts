import { lazyView } from '@/common/ui/lazy/lazyView'
import type { BusinessRecord } from '../types/record'

export interface CheckFormListProps {
  menuId?: string
  title?: string
  /** "绑定" unless given. */
  buttonName?: string
  /** "checkbox", the default, picks several records; anything else picks one. */
  selectType?: string
  /** The host is sending what was picked. */
  busy?: boolean
  /** From the popup service. */
  cancel?: () => void
}

export const recordComponents = { CheckFormList: lazyView(() => import('./CheckFormList.vue')) }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    CheckFormList: CheckFormListProps & {
      /** In the order of picking; there may be none. The host closes the view. */
      onBindBusiness?: (selected: BusinessRecord[]) => void
      onCancel?: () => void
    }
  }
}
