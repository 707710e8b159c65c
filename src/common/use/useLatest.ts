import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * Only the newest answer counts. `const isLatest = latest.start()` before a load, and after every await
 * `if (!isLatest()) return`. No run is the latest once its component has gone.
 */
export function useLatest() {
  let newest = 0

  function start(): () => boolean {
    const run = ++newest
    return () => run === newest
  }

  /** Outdates the run under way. */
  const cancel = () => void newest++
  if (getCurrentScope()) onScopeDispose(cancel)

  return { start, cancel }
}
