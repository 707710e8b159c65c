import type { Ref } from 'vue'

/**
 * An answer that is no older than what is shown. The user may have removed, added or changed something while it was on
 * its way: the page has then assigned a new value to `shown`, and the question is asked again.
 */
export async function freshAnswer<Answer>(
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
