import type { SelectedOrgan } from '../types/people'

type Step = Pick<SelectedOrgan, 'organId' | 'organName'>

/**
 * Converts a path in the organisation tree to a `SelectedOrgan`: the last organisation of the path. The path
 * begins with the unit. `organNames` contains the unit's name only if the unit itself is chosen or
 * `organNamesIncludeUnit` is set.
 */
export function lastOrganOf(path: Step[], organNamesIncludeUnit = false): SelectedOrgan {
  const { organId = '', organName = '' } = path[path.length - 1] ?? {}
  const named = organNamesIncludeUnit || path.length === 1 ? path : path.slice(1)
  return {
    organId,
    organIds: path.map((step) => step.organId).join(','),
    organName,
    organNames: named.map((step) => step.organName).join('/'),
  }
}
