import type { OrganTemplate } from '../../api/membersApi'

/** An organisation of a unit, or one that the platform suggests. */
export interface OrganCell extends Omit<OrganTemplate, 'children'> {
  children?: OrganCell[] | null
}

type ChildrenOf = (cell: OrganCell) => OrganCell[]

export interface CellTree {
  tops: OrganCell[]
  childrenOf: ChildrenOf
  /** By id. */
  ticked: ReadonlySet<string>
}

/** A parent comes before its children. */
export const withAllBelow = (cells: OrganCell[], childrenOf: ChildrenOf): OrganCell[] =>
  cells.flatMap((cell) => [cell, ...withAllBelow(childrenOf(cell), childrenOf)])

/**
 * The ticks after a tap, in multiple choice. All below a cell follow it, and a parent is ticked while one of its
 * children is. Ticks live in one group at a time: `group` is that of the last tap.
 */
export function tickCell(
  { tops, childrenOf, ticked }: CellTree,
  cell: OrganCell,
  ancestors: OrganCell[],
  group = '',
): Set<string> {
  const ticks = new Set(ticked)
  const { organTemplateId } = cell
  if (group && group !== organTemplateId) {
    const others = tops.filter((top) => top.organTemplateId !== organTemplateId)
    for (const { id } of withAllBelow(others, childrenOf)) ticks.delete(id)
  }

  const isTicked = !ticks.has(cell.id)
  const set = (id: string, on: boolean) => (on ? ticks.add(id) : ticks.delete(id))
  for (const { id } of withAllBelow([cell], childrenOf)) set(id, isTicked)
  for (const parent of [...ancestors].reverse())
    set(
      parent.id,
      childrenOf(parent).some(({ id }) => ticks.has(id)),
    )
  return ticks
}

/** What is asked for: the top cells only name the kind of unit. */
export function tickedBelowTops({ tops, childrenOf, ticked }: CellTree): string[] {
  const tickedOf = (cells: OrganCell[]) => cells.filter(({ id }) => ticked.has(id))
  const idsOf = (cells: OrganCell[]): string[] =>
    tickedOf(cells).flatMap((cell) => [cell.id, ...idsOf(childrenOf(cell))])
  return tickedOf(tops).flatMap((top) => idsOf(childrenOf(top)))
}

/** The path to the one cell that is handed back: a ticked top cell, else the first ticked one of the last tree. */
export function chosenPath({ tops, childrenOf, ticked }: CellTree): OrganCell[] | undefined {
  function firstTicked(cell: OrganCell): OrganCell[] | undefined {
    if (ticked.has(cell.id)) return [cell]
    for (const child of childrenOf(cell)) {
      const path = firstTicked(child)
      if (path) return [cell, ...path]
    }
    return undefined
  }

  let choice: OrganCell[] | undefined
  for (const top of tops) {
    const path = firstTicked(top)
    if (path?.length === 1) return path
    choice = path ?? choice
  }
  return choice
}
