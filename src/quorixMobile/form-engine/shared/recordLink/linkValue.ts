import { isRecord } from '@/common/json'
import type { BusinessDialogConfig, DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { isShownRow } from '../../core/rows'
import type { BusinessInputValue } from './types'

/**
 * Returns the link that a field contains. Returns undefined if the link is empty, which may be stored as
 * `{}`, "" or null.
 */
export const linkOf = (stored: unknown) =>
  isRecord(stored) && stored.businessId ? (stored as unknown as BusinessInputValue) : undefined

/**
 * Returns the name of the record's menu. Returns undefined if the picker offers only one menu, because then a
 * link does not contain the name.
 */
export function menuNameIn(dialog: BusinessDialogConfig | undefined, menuId: string) {
  const menus = dialog?.menuDialogList ?? []
  return menus.length > 1 ? menus.find((menu) => menu.menuId === menuId)?.menuName : undefined
}

/**
 * Returns the value for a link to this record. If the user has chosen the record from the list of a single
 * menu, there is no `dialog`, and the link does not contain the name of the menu.
 */
export function linkTo(
  record: BusinessRecord,
  menu: DialogMenu,
  dialog?: BusinessDialogConfig,
): BusinessInputValue {
  const { instantRoute, menuId } = menu
  const parentBusinessName = menuNameIn(dialog, menuId)
  const link = { businessId: record.id, businessName: record.keywordValue, instantRoute, menuId }
  return parentBusinessName ? { ...link, parentBusinessName } : link
}

/**
 * Returns the ids of the records to which these rows link in one column. Rows that are marked as deleted do
 * not count, because the user cannot see them.
 */
export const linkedIds = (rows: readonly unknown[], model: string) =>
  rows.filter(isShownRow).flatMap((row) => linkOf(row[model])?.businessId ?? [])
