import { hasSameContent } from '@/common/clone'
import type { Moment } from '@/common/time/moment'
import type { Field } from '../../../runtime/types'

/**
 * For a sheet that opens with a stored date: if the user confirms without turning a wheel, the stored value
 * is kept as it is. The wheels may not be able to show it, because it is no valid date, is no longer allowed,
 * or also contains seconds.
 */
export function keepValueUnlessWheelTurned<Stored>(held: Stored, write: (chosen: Moment) => string) {
  let isTurned = !held
  return {
    onTurn: () => void (isTurned = true),
    answer: (chosen: Moment) => (isTurned ? write(chosen) : held),
  }
}

/**
 * Stores the value only if it has changed. If the user has confirmed both ends of a range without changing
 * them, this must not count as an entry.
 */
export function storeIfChanged(field: Field, value: unknown) {
  if (!hasSameContent(value, field.value)) field.set(value)
}
