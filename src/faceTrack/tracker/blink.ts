import type { Rectangle } from './detector'

/**
 * The user has blinked if the difference between the widths of the two eyes changes by more than this value.
 * In pixels of the camera view on the screen.
 */
const BLINK_THRESHOLD = 6

/**
 * Returns whether the user has blinked since the previous frame, or undefined if the frame does not show
 * exactly two eyes.
 * In a blink, the difference between the widths of the two eyes changes suddenly. `lastDifference` is this
 * difference in the previous frame, or 0 if there was no previous frame.
 * A blink only shows that the face moves. The server checks who the person is.
 */
export function detectBlink(
  eyes: Pick<Rectangle, 'width'>[],
  lastDifference: number,
): { difference: number; isBlink: boolean } | undefined {
  const [first, second] = eyes
  if (!first || !second || eyes.length > 2) return undefined
  const difference = Math.abs(first.width - second.width)
  const isBlink = lastDifference !== 0 && Math.abs(difference - lastDifference) > BLINK_THRESHOLD
  return { difference, isBlink }
}
