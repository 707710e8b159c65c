import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * Makes sure that only the response to the newest request is used. Call `const isLatest = latest.start()`
 * before a request, and `if (!isLatest()) return` after every `await`. `isLatest` also returns false after
 * the component was removed.
 */
export function useLatest() {
  let newest = 0

  function start(): () => boolean {
    const run = ++newest
    return () => run === newest
  }

  /** Makes sure that the response to the running request is ignored. */
  const cancel = () => void newest++
  if (getCurrentScope()) onScopeDispose(cancel)

  return { start, cancel }
}
