import type { Ref } from 'vue'

/**
 * Reloads data that the user can change at the same time. Example: the user deletes a row while the list is
 * loading. The response may still contain this row, and the row would appear again. So the request is
 * repeated if `shown` has changed before the response arrives. Once `mayRepeat` returns false, the request is
 * not repeated.
 */
export async function loadUntilUnchanged<Answer>(
  shown: Ref<unknown>,
  load: () => Promise<Answer>,
  mayRepeat: () => boolean,
): Promise<Answer> {
  for (;;) {
    const before = shown.value
    const answer = await load()
    if (shown.value === before || !mayRepeat()) return answer
  }
}
