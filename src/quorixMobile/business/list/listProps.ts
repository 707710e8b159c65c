import type { MenuMeta } from '@/quorixMobile/foundation/types/menu'

export interface ListProps {
  menuId?: string
  /**
   * Where the list is displayed: "index", "application", "style", "add" or "component". This decides what the
   * back arrow does.
   */
  resources?: string
  /** The id of the record whose child records or related records are listed. */
  parentBusinessId?: string
  /**
   * If set, the list shows the records of this child menu instead of those of `menuId`. The title and the buttons still
   * belong to `menuId`, so the add button creates a record of `menuId`.
   */
  childrenMenuId?: string
  /** "1" means that every tab shows only the user's own records. */
  queryPersonalFlag?: string
  /** The settings of the menu, if the caller has already loaded them. */
  menuInfo?: MenuMeta
  /** If false, a tap on a row does nothing. */
  openDetails?: boolean
  isPopup?: boolean
  /** If set, the list has no title bar, because the page around it has one. */
  isComponent?: boolean
  /**
   * If set, the list is part of a record's detail page. It has no buttons, and the user cannot swipe a row to
   * delete it.
   */
  isChild?: boolean
  /** Closes the list if the popup service has opened it. */
  cancel?: () => void
}
