import { hasSameContent } from '@/common/clone'
import type { Moment } from '@/common/time/moment'
import type { Field } from '../../../runtime/types'

/**
 * The answer of a sheet that opens on a stored value. That one stays until a wheel is turned: the wheels may be unable
 * to show it, being no date at all, or ruled out by now, or to the second.
 */
export function heldUntilTurned<Stored>(held: Stored, write: (chosen: Moment) => string) {
  let isTurned = !held
  return {
    onTurn: () => void (isTurned = true),
    answer: (chosen: Moment) => (isTurned ? write(chosen) : held),
  }
}

/** Both ends of a range may have been confirmed as they were: that is no entry of the user's. */
export function storeDates(field: Field, value: unknown) {
  if (!hasSameContent(value, field.value)) field.set(value)
}
