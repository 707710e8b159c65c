import { clearedValueOf } from '../../core/pluginAnswers'
import type { Row } from '../../core/rows'
import { causesOfWord, copyWords } from '../newestWord'
import type { LiveRow } from './liveRow'

/**
 * The copy of a row whose answers are still on their way must get them, too. Its choices are taken out of the copied
 * `data`; the function that is given makes them again in the live copy, which then asks for itself.
 */
export function takeOutAwaited(
  original: LiveRow | undefined,
  data: Row,
): (copy: LiveRow | undefined) => void {
  const choices = (original?.cells ?? []).flatMap((cell, at) => {
    if (!cell.isAwaiting) return []
    const { model } = cell.widget
    const value = data[model]
    data[model] = clearedValueOf(cell.widget)
    return [{ at, model, value, scope: cell.scope }]
  })

  return (copy) => {
    for (const { at, model, value, scope } of choices) {
      const cell = copy?.cells[at]
      if (!cell) continue
      copyWords(scope, cell.scope)
      const causes = causesOfWord(scope, model)
      cell.setAssignRelationData(model, value, causes)
      cell.links.askRelation?.(causes)
    }
  }
}
