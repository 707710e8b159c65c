// Refreshes the current page, for example when the user taps the button 刷新 (refresh) on the no-network screen, or returns to
// a tab. Normally, the page is created again. To keep something, such as typed text, a component can say what to load instead.
import { onScopeDispose, ref } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { logUnlessShown } from '@/common/http/failure'
import { askUserInfo } from '@/common/session/userInfo'
import { useMemoStore } from './store'

/** Part of the key of the current page. Changing it creates the page again. */
export const pageKey = ref(0)

const handlers = new Set<() => unknown>()

/** Calls the handlers of all mounted components (see `useRefreshHandler`), or creates the page again if there are none. */
export function refreshMemoPage(): void {
  if (handlers.size) handlers.forEach((reload) => reload())
  else pageKey.value++
}

/**
 * While the component is mounted, `refreshMemoPage` calls `reload` instead of creating the page again.
 * In a list or a calendar, `reload` must load everything again, because the rows may be outdated. In a form, it must only load
 * what has failed to load. Otherwise it would replace what the user has entered. It must never save anything.
 */
export function useRefreshHandler(reload: () => unknown): void {
  handlers.add(reload)
  onScopeDispose(() => handlers.delete(reload))
}

/**
 * The refresh handler for a form that loads several things. Call `load(work)` for each thing. A refresh then only repeats the
 * ones that have failed.
 */
export function useLoadsWithRetry(): (work: () => Promise<unknown>) => Promise<void> {
  const failed = new Set<() => Promise<unknown>>()

  /**
   * Calls `work`. After a failure, the next refresh calls `work` again, but not the code that has called `load`. So `work`
   * must contain everything that is necessary after a success.
   */
  async function load(work: () => Promise<unknown>): Promise<void> {
    failed.delete(work)
    try {
      await work()
    } catch (error) {
      logUnlessShown(error)
      failed.add(work)
    }
  }

  useRefreshHandler(() => [...failed].map(load))
  return load
}

/**
 * For the pages that the native app keeps open in a tab. When the user returns to such a page, loads who is signed in
 * now, and then does the same as the button 刷新. If it is somebody else, or the same person in another unit, App.vue
 * creates the page again.
 */
export function refreshOnReturn(): void {
  const store = useMemoStore()
  async function loadUserAndRefresh() {
    const { identityId } = store
    const info = await askUserInfo()
    if (info) store.takeUser(info)
    // Removes the no-network screen. Its cause may be gone, for example because the user has signed in again.
    store.GetNetworkStatus(true)
    if (store.identityId === identityId) refreshMemoPage()
  }
  VARovaru.pageWillReloadMethod(() => void loadUserAndRefresh())
}
