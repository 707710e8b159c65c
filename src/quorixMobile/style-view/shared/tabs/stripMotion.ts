// Where a strip of tabs stands in its box. An offset of 0 shows its start, one of `-offsetX` its end.

export interface StripSize {
  viewAreaWidth: number
  /** By how much the strip is wider than its box. */
  offsetX: number
}

export interface Glide {
  offset: number
  /** Pixels a millisecond; leftwards is negative. */
  speed: number
  /** What the speed loses in a millisecond; it has the speed's sign. */
  acceleration: number
}

const ZERO_SPEED = 0.001
const USUAL_STEP_MS = 8

export const withinRange = (offset: number, { offsetX }: StripSize) =>
  Math.max(Math.min(offset, 0), -offsetX) || 0

export const centredOn = (tab: { left: number; width: number }, size: StripSize) =>
  withinRange((size.viewAreaWidth - tab.width) / 2 - tab.left, size)

/** How far the strip has passed the end that it moves towards; negative before it gets there. */
const overshoot = (offset: number, isLeftwards: boolean, { offsetX }: StripSize) =>
  isLeftwards ? -(offset + offsetX) : offset

/** The strip follows the finger, and past an end less and less so. */
export function moveFollowTouch(offset: number, delta: number, size: StripSize, resistance: number): number {
  const past = overshoot(offset, delta <= 0, size)
  return offset + (past < 0 ? delta : (resistance * delta) / (size.viewAreaWidth + past))
}

/** The glide that the finger's last step starts. Inside the range it comes to rest within `duration`. */
export function flicked(offset: number, step: { delta: number; ms: number }, duration: number): Glide {
  const speed = step.delta / (step.ms > 0 ? step.ms : USUAL_STEP_MS)
  return { offset, speed, acceleration: speed / duration }
}

/** One frame later. Past an end the braking multiplies with every frame, the more the smaller `softness` is. */
export function glided(glide: Glide, frameTime: number, size: StripSize, softness: number): Glide {
  const isLeftwards = glide.acceleration <= 0
  const past = overshoot(glide.offset, isLeftwards, size)
  const acceleration = past < 0 ? glide.acceleration : (glide.acceleration * (softness + past)) / softness
  const slowed = glide.speed - acceleration * (past < 0 ? frameTime : 1)
  const speed = isLeftwards ? Math.min(slowed, 0) : Math.max(slowed, 0)
  return { offset: glide.offset + (speed * frameTime) / 2, speed, acceleration }
}

export const hasStopped = ({ speed }: Glide) => Math.abs(speed) <= ZERO_SPEED
