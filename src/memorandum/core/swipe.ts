export type Swipe = 'previous' | 'next' | 'expand' | 'collapse'

/** What a finger this far from its start means. A rightward swipe must be long; a leftward one counts at any length. */
export function swipeOf(dx: number, dy: number): Swipe | undefined {
  if (Math.abs(dy) > Math.abs(dx)) return dy > 0 ? 'expand' : 'collapse'
  if (Math.abs(dy) === Math.abs(dx)) return undefined
  if (dx < 0) return 'next'
  return dx > 50 ? 'previous' : undefined
}
