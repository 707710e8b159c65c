// Controls what the button 刷新 on the no-network screen does. Without these functions, it creates the page
// again.
import { onScopeDispose, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { logUnlessShown } from '@/common/http/failure'

const handlers = new Set<{ repeat: () => unknown; keepsPage: MaybeRefOrGetter<boolean> }>()

/**
 * Lets a component decide what 刷新 does while the component is mounted. If `keepsPage` is true, the page is
 * not created again, so that nothing typed is lost. Instead, `repeat` is called for all components that use
 * this function. It must load what has failed, and never save anything.
 */
export function useRefreshHandler(
  repeat: () => unknown = () => {},
  keepsPage: MaybeRefOrGetter<boolean> = true,
) {
  const handler = { repeat, keepsPage }
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
}

/**
 * Like `useRefreshHandler`, but for a component that loads several things. 刷新 repeats each `load(work)` that
 * has failed.
 */
export function useLoadsWithRetry(keepsPage: MaybeRefOrGetter<boolean> = true) {
  const failed = new Set<() => Promise<unknown>>()

  /**
   * Resolves with true if this first attempt succeeds. Code that must run after any successful attempt
   * belongs inside `work`.
   */
  async function load(work: () => Promise<unknown>): Promise<boolean> {
    failed.delete(work)
    try {
      await work()
      return true
    } catch (error) {
      logUnlessShown(error)
      failed.add(work)
      return false
    }
  }

  useRefreshHandler(() => [...failed].map(load), keepsPage)
  return load
}

/** Part of the key of the current page. Changing it creates the page again. */
export const pageKey = ref(0)

/**
 * Creates the current page again. If a component wants to keep the page, only the failed loads are repeated
 * (see `useRefreshHandler`).
 */
export function refreshMemoPage(): void {
  const present = [...handlers]
  if (present.some(({ keepsPage }) => toValue(keepsPage))) for (const { repeat } of present) repeat()
  else pageKey.value++
}
