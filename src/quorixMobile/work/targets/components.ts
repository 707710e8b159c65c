import { lazyView } from '@/common/ui/lazy/lazyView'

export const targetComponents = {
  TargetDetail: lazyView(() => import('./detail/TargetDetail.vue')),
  WorkTargetDetail: lazyView(() => import('./detail/WorkTargetDetail.vue')),
}

/**
 * The properties of `TargetDetail` and `WorkTargetDetail`. Both can show a target, or any other item of a
 * target tree.
 */
export interface TargetDetailProps {
  workId: string
  /** The record to which the target tree belongs. `menuId` is the menu of this record. */
  businessId: string
  menuId: string
  title: string
  workPath?: string
  instantRoute?: string
  cancel?: () => void
  /** Called after every change of the target's attributes, for example of its status. */
  handleChange?: () => void
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    /** The details of an item from the work collection or from a target tree. */
    TargetDetail: TargetDetailProps
    /** The details of a target from the target list. */
    WorkTargetDetail: TargetDetailProps
  }
}
