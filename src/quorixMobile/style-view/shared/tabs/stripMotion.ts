// Where a strip of tabs stands in its box. An offset of 0 shows its start, one of `-range` its end.

export interface StripSize {
  boxWidth: number
  /** By how much the strip is wider than its box. */
  range: number
}

export interface Glide {
  offset: number
  /** Pixels a millisecond; leftwards is negative. */
  speed: number
  /** What the speed loses in a millisecond; it has the speed's sign. */
  braking: number
}

const RESTING_SPEED = 0.001
const USUAL_STEP_MS = 8

export const withinRange = (offset: number, { range }: StripSize) =>
  Math.max(Math.min(offset, 0), -range) || 0

export const centredOn = (tab: { left: number; width: number }, size: StripSize) =>
  withinRange((size.boxWidth - tab.width) / 2 - tab.left, size)

/** How far the strip has passed the end that it moves towards; negative before it gets there. */
const overshoot = (offset: number, isLeftwards: boolean, { range }: StripSize) =>
  isLeftwards ? -(offset + range) : offset

/** The strip follows the finger, and past an end less and less so. */
export function dragged(offset: number, delta: number, size: StripSize, resistance: number): number {
  const past = overshoot(offset, delta <= 0, size)
  return offset + (past < 0 ? delta : (resistance * delta) / (size.boxWidth + past))
}

/** The glide that the finger's last step starts. Inside the range it comes to rest within `duration`. */
export function flicked(offset: number, step: { delta: number; ms: number }, duration: number): Glide {
  const speed = step.delta / (step.ms > 0 ? step.ms : USUAL_STEP_MS)
  return { offset, speed, braking: speed / duration }
}

/** One frame later. Past an end the braking multiplies with every frame, the more the smaller `softness` is. */
export function glided(glide: Glide, frameMs: number, size: StripSize, softness: number): Glide {
  const isLeftwards = glide.braking <= 0
  const past = overshoot(glide.offset, isLeftwards, size)
  const braking = past < 0 ? glide.braking : (glide.braking * (softness + past)) / softness
  const slowed = glide.speed - braking * (past < 0 ? frameMs : 1)
  const speed = isLeftwards ? Math.min(slowed, 0) : Math.max(slowed, 0)
  return { offset: glide.offset + (speed * frameMs) / 2, speed, braking }
}

export const hasStopped = ({ speed }: Glide) => Math.abs(speed) <= RESTING_SPEED
