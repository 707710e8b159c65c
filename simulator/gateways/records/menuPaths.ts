import { menuSeeds } from '../../data/menus/menus'
import type { Db } from '../service'
import { menuOf } from './recordStore'

/** Returns all menus that are a parent or a child of this menu. */
function neighboursOf(db: Db, menuId: string): string[] {
  const below = (id: string) => (menuSeeds.get(id)?.menu.children ?? []).map((child) => child.menuId)
  const above = [...menuSeeds.keys()].filter((id) => below(id).includes(menuId))
  return [...(menuOf(db, menuId).children ?? []).map((child) => child.menuId), ...above]
}

/**
 * Finds the shortest path between two menus, and returns the menus in between. Each step of the path leads to
 * a parent or to a child. Undefined if more than three steps are necessary.
 */
export function menusBetween(db: Db, from: string, to: string): string[] | undefined {
  let paths = [[from]]
  const seen = new Set([from])
  for (let steps = 0; steps < 3; steps++) {
    const longer = paths.flatMap((path) =>
      neighboursOf(db, path[path.length - 1] ?? '').map((next) => [...path, next]),
    )
    const found = longer.find((path) => path[path.length - 1] === to)
    if (found) return found.slice(1, -1)
    paths = longer.filter((path) => {
      const end = path[path.length - 1] ?? ''
      return !seen.has(end) && seen.add(end)
    })
  }
  return undefined
}
