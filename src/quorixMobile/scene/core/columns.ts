// Which columns a menu's node may show, and what ticking them makes of its columns.
import type { ColumnTitle } from '@/quorixMobile/foundation/types/menu'
import type { SceneColumn, SceneNode } from './scene'

const FIRST_WIDTH = 180

const plain = (titleKey: string, titleName?: string) => ({ titleKey, titleName })

/** The menu's own columns, between those that every record has. */
export const offeredColumns = (titles: ColumnTitle[] | null | undefined): SceneColumn[] => [
  plain('business_serial', '业务序号'),
  ...(titles ?? []).map(({ titleKey, titleName }) => plain(titleKey, titleName)),
  plain('identity_id', '创建人'),
  plain('create_date', '创建时间'),
]

const isAmong = (columns: SceneColumn[], { titleKey }: SceneColumn) =>
  columns.some((column) => column.titleKey === titleKey)

/** A menu of a merge node loses the columns that are no longer offered; any other keeps them until a tick changes. */
export function columnsToChange({ nodeType, options }: SceneNode, offered: SceneColumn[]): SceneColumn[] {
  const columns = options.titleColumn ?? []
  return nodeType === 'mergeMenu' ? columns.filter((column) => isAmong(offered, column)) : columns
}

/** In the order of ticking. Every change gives all of them their first width again. */
export function withTickChanged(
  columns: SceneColumn[],
  changed: SceneColumn,
  offered: SceneColumn[],
): SceneColumn[] {
  const isTicked = isAmong(columns, changed)
  const others = columns.filter(({ titleKey }) => titleKey !== changed.titleKey)
  return (isTicked ? others : [...others, changed])
    .flatMap(({ titleKey }) => offered.find((column) => column.titleKey === titleKey) ?? [])
    .map((column, index) => ({ ...column, disabled: false, width: FIRST_WIDTH, showOrder: index + 1 }))
}
