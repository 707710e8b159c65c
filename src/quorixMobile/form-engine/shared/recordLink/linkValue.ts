import { isRecord } from '@/common/json'
import type { BusinessDialogConfig, DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { isShownRow } from '../../core/rows'
import type { Field } from '../../runtime/types'
import type { BusinessInputValue } from './types'

/**
 * Returns the link that is stored in a field, or undefined if the field is empty. An empty field may contain
 * `{}`, "" or null.
 */
export const linkOf = (stored: unknown): BusinessInputValue | undefined =>
  isRecord(stored) && stored.businessId ? (stored as unknown as BusinessInputValue) : undefined

/**
 * Returns the name of the menu to which a record belongs. The link stores this name only if the user can
 * select records of several menus. If there is only one menu, returns undefined.
 */
export function menuNameToStore(
  dialog: BusinessDialogConfig | undefined,
  menuId: string,
): string | undefined {
  const menus = dialog?.menuDialogList ?? []
  return menus.length > 1 ? menus.find((menu) => menu.menuId === menuId)?.menuName : undefined
}

/**
 * Creates a link to this record. If the user can select records of several menus (see `dialog`), the link
 * also contains the name of the menu.
 */
export function linkTo(
  record: BusinessRecord,
  menu: DialogMenu,
  dialog?: BusinessDialogConfig,
): BusinessInputValue {
  const { instantRoute, menuId } = menu
  const parentBusinessName = menuNameToStore(dialog, menuId)
  const link = { businessId: record.id, businessName: record.keywordValue, instantRoute, menuId }
  return parentBusinessName ? { ...link, parentBusinessName } : link
}

/**
 * Returns the ids of all records that are linked in one column of a table. `model` is the key of the column.
 * Leaves out rows that are marked as deleted, because the user cannot see them.
 */
export const linkedIds = (rows: readonly unknown[], model: string): string[] =>
  rows.filter(isShownRow).flatMap((row) => linkOf(row[model])?.businessId ?? [])

/** Returns true if the field is in a table, and another row links to the same record. */
export function isInOtherRow({ scope, widget }: Field, { businessId }: BusinessInputValue): boolean {
  const { row } = scope
  if (!row) return false
  const otherRows = (row.table.value as unknown[]).filter((_, index) => index !== row.index)
  return linkedIds(otherRows, widget.model).includes(businessId)
}
