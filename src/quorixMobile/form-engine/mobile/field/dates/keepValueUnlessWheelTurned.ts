import { hasSameJson } from '@/common/clone'
import type { Moment } from '@/common/time/moment'
import type { Field } from '../../../runtime/types'

/**
 * Keeps the stored date unchanged if the user opens the picker and confirms without turning a wheel. The
 * wheels cannot show every stored date exactly: it may be invalid, no longer allowed, or contain seconds.
 */
export function keepValueUnlessWheelTurned<Stored>(
  held: Stored,
  write: (chosen: Moment) => string,
): { onTurn: () => void; answer: (chosen: Moment) => Stored | string } {
  let isTurned = !held
  return {
    onTurn: () => void (isTurned = true),
    answer: (chosen: Moment) => (isTurned ? write(chosen) : held),
  }
}

/**
 * Stores the value only if it is different. If the user opens a picker and confirms without a change, the
 * form must not treat this as an edit.
 */
export function storeIfChanged(field: Field, value: unknown): void {
  if (!hasSameJson(value, field.value)) field.set(value)
}
