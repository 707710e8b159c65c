import type { Rectangle } from './detector'

/**
 * If the difference between the widths of the eyes changes by more than this, the user has blinked. In pixels
 * of the camera view on the screen.
 */
const BLINK_THRESHOLD = 6

/**
 * Detects a blink. During a blink, the difference between the widths of the two eyes suddenly changes from
 * one frame to the next. `lastDifference` is the difference in the previous frame, or 0 if there is none.
 * Returns undefined if the frame does not show exactly two eyes.
 * A blink only shows that the face moves. It does not prove who the person is: the server decides that.
 */
export function detectBlink(eyes: Pick<Rectangle, 'width'>[], lastDifference: number) {
  const [first, second] = eyes
  if (!first || !second || eyes.length > 2) return undefined
  const difference = Math.abs(first.width - second.width)
  const isBlink = lastDifference !== 0 && Math.abs(difference - lastDifference) > BLINK_THRESHOLD
  return { difference, isBlink }
}
