import type { Ref } from 'vue'

/**
 * Reloads data that the user can change at the same time. If `shown` has changed before the response arrives,
 * the response is too old, and the request is sent again. Otherwise the old response would undo on the screen
 * what the user has just added, changed or deleted. Once `isWanted` returns false, the request is not
 * repeated.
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
