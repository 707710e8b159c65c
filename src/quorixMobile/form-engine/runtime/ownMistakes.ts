import type { FormWidget, LiveDefinition } from '../core/types'
import type { LiveField } from './liveTypes'

/** These may still get the device's place or the menu's default. */
const FIND_THEIR_VALUE = new Set(['baiduMap', 'board', 'businessgroup'])

/** Nothing that the definition holds writes into this field: no link, plugin, calculation or script names it. */
function isForUserAlone(widget: FormWidget, definition: string): boolean {
  const { type, key, model, options } = widget
  if (options.defValve || FIND_THEIR_VALUE.has(type)) return false
  const own = JSON.stringify(widget)
  return [key, model].every((name) => definition.split(name).length <= own.split(name).length)
}

/**
 * The fields whose mistakes no answer can mend, so that a save need not wait for one before it tells of them. What a
 * script file writes is not known.
 */
export function ownMistakes(fields: readonly LiveField[], data: LiveDefinition): LiveField[] {
  const wrong = data.config.jsUrl ? [] : fields.filter(({ check }) => check.isPlainlyWrong())
  if (!wrong.length) return []
  const definition = JSON.stringify(data)
  return wrong.filter(({ widget }) => isForUserAlone(widget, definition))
}
