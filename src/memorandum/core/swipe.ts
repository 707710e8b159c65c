export type Swipe = 'previous' | 'next' | 'expand' | 'collapse'

/**
 * Returns the action for a swipe, or undefined if the swipe has no effect. A swipe to the right must be
 * longer than 50 px, but a swipe to the left may have any length.
 */
export function swipeMeaning(dx: number, dy: number): Swipe | undefined {
  if (Math.abs(dy) > Math.abs(dx)) return dy > 0 ? 'expand' : 'collapse'
  if (Math.abs(dy) === Math.abs(dx)) return undefined
  if (dx < 0) return 'next'
  return dx > 50 ? 'previous' : undefined
}
