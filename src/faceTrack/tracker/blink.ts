import type { Rectangle } from './detector'

/** In the view's pixels. */
const BLINK_THRESHOLD = 6

/**
 * A blink is a jump, from one frame to the next, in how much the two eyes differ in width. A last difference of 0
 * means that there is nothing to compare with. Without exactly two eyes a frame says nothing.
 */
export function judgeEyes(eyes: Pick<Rectangle, 'width'>[], lastDifference: number) {
  const [first, second] = eyes
  if (!first || !second || eyes.length > 2) return undefined
  const difference = Math.abs(first.width - second.width)
  const isBlink = lastDifference !== 0 && Math.abs(difference - lastDifference) > BLINK_THRESHOLD
  return { difference, isBlink }
}
