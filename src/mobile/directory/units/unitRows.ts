import type { AddressBookMenu, UnitWithOrgans } from '../../api/addressBookService'

type PinnedOrgan = NonNullable<UnitWithOrgans['organList']>[number]

/** One row in the list of units: a unit, or an organisation that the user has pinned in it. */
export interface UnitListRow {
  key: string
  unit: UnitWithOrgans
  organ?: PinnedOrgan
  isOpen: boolean
  /** The entries of the unit's address-book menu. Undefined until they have loaded. */
  menus?: AddressBookMenu[]
}

/**
 * Returns the rows for the list of units. Each unit is followed by the organisations that the user has pinned
 * in it.
 */
export const rowsWithPinnedOrgans = (units: UnitWithOrgans[]): UnitListRow[] =>
  units.flatMap((unit) => [
    { key: unit.enterpriseId, unit, isOpen: false },
    ...(unit.organList ?? []).map((organ) => ({
      key: `${unit.enterpriseId}/${organ.organId}`,
      unit,
      organ,
      isOpen: false,
    })),
  ])

/**
 * Returns the path of the parent organisation. For the path "青禾科技有限公司/销售部/华东大区", this is "青禾科技有限公司/销售部".
 * Empty if there is no parent.
 */
export const parentPathOf = ({ organPath }: PinnedOrgan): string =>
  organPath?.split('/').slice(0, -1).join('/') ?? ''
