import type { Ref } from 'vue'

/**
 * For a reload of data that the user can change. If the page has changed `shown` before the response arrives,
 * the request is sent again. Otherwise the older response would undo on the screen what the user has just
 * added, changed or deleted. Once `isWanted` returns false, the request is not repeated.
 */
export async function loadUntilCurrent<Answer>(
  shown: Ref<unknown>,
  ask: () => Promise<Answer>,
  isWanted: () => boolean,
): Promise<Answer> {
  for (;;) {
    const before = shown.value
    const answer = await ask()
    if (shown.value === before || !isWanted()) return answer
  }
}
