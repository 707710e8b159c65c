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
 * What a tap changes, in multiple choice. All below a cell follow it, and a parent is ticked while one of its
 * children is. Ticks live in one group at a time: `group` is that of the last tap.
 */
export function tickCell(
  { tops, childrenOf, ticked }: CellTree,
  cell: OrganCell,
  ancestors: OrganCell[],
  group = '',
): Map<string, boolean> {
  const changes = new Map<string, boolean>()
  const isTicked = ({ id }: OrganCell) => changes.get(id) ?? ticked.has(id)
  const tickAll = (cells: OrganCell[], on: boolean) => {
    for (const { id } of withAllBelow(cells, childrenOf)) changes.set(id, on)
  }

  const { organTemplateId } = cell
  if (group && group !== organTemplateId)
    tickAll(
      tops.filter((top) => top.organTemplateId !== organTemplateId),
      false,
    )
  tickAll([cell], !isTicked(cell))
  for (const parent of [...ancestors].reverse()) changes.set(parent.id, childrenOf(parent).some(isTicked))
  return changes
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
