import type { MenuMeta } from '@/quorixMobile/foundation/types/menu'

export interface ListProps {
  menuId?: string
  /** Where the list is shown: "index", "application", "style", "add" or "component". Decides how it leaves. */
  resources?: string
  /** The record whose child or related records are listed. */
  parentBusinessId?: string
  childrenMenuId?: string
  /** "1": only the user's own records, on every tab. */
  queryPersonalFlag?: string
  /** The menu's meta, when the host has it already. */
  menuInfo?: MenuMeta
  /** False: a tap on a row does nothing. */
  openDetails?: boolean
  isPopup?: boolean
  /** The host has its own title bar. */
  isComponent?: boolean
  /** Inside a record's detail: the list has no buttons, and no swipe to delete. */
  isChild?: boolean
  /** How the popup service hears "cancel". */
  cancel?: () => void
}
