import type { Moment } from '@/common/time/moment'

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
