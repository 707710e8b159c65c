import { isRecord } from '@/common/json'
import type { BusinessDialogConfig, DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { isShownRow } from '../../core/rows'
import type { BusinessInputValue } from './types'

/** Nothing for an empty link, in whichever shape it is stored. */
export const linkOf = (stored: unknown) =>
  isRecord(stored) && stored.businessId ? (stored as unknown as BusinessInputValue) : undefined

/** A link names its menu only where there was a choice of menus. */
export function menuNameIn(dialog: BusinessDialogConfig | undefined, menuId: string) {
  const menus = dialog?.menuDialogList ?? []
  return menus.length > 1 ? menus.find((menu) => menu.menuId === menuId)?.menuName : undefined
}

/** A list of one menu's records names no dialog: its link says nothing of other menus. */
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

/** The records that rows link in one column. Nobody sees the rows marked deleted: they don't count. */
export const linkedIds = (rows: readonly unknown[], model: string) =>
  rows.filter(isShownRow).flatMap((row) => linkOf(row[model])?.businessId ?? [])
