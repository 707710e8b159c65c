import type { AddressBookMenu, UnitWithOrgans } from '../../api/addressBookService'

type PinnedOrgan = NonNullable<UnitWithOrgans['organList']>[number]

/** A unit, or an organisation that the user has pinned in it. */
export interface UnitListRow {
  key: string
  unit: UnitWithOrgans
  organ?: PinnedOrgan
  isOpen: boolean
  /** The unit's address book, once it was asked for. */
  menus?: AddressBookMenu[]
}

/** Each unit is followed by its organisations. */
export const rowsOf = (units: UnitWithOrgans[]): UnitListRow[] =>
  units.flatMap((unit) => [
    { key: unit.enterpriseId, unit, isOpen: false },
    ...(unit.organList ?? []).map((organ) => ({
      key: `${unit.enterpriseId}/${organ.organId}`,
      unit,
      organ,
      isOpen: false,
    })),
  ])

/** "青禾科技有限公司/销售部" for 华东大区 in it; empty for a path without a parent. */
export const parentPathOf = ({ organPath }: PinnedOrgan) => organPath?.split('/').slice(0, -1).join('/') ?? ''
