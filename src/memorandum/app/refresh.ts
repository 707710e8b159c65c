// The no-network screen has the button 刷新 (refresh). Normally this button creates the page again. With the
// functions in this file, a component can change what the button does.
import { onScopeDispose, ref } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { logUnlessShown } from '@/common/http/failure'
import { askUserInfo } from '@/common/session/userInfo'
import { useMemoStore } from './store'

const handlers = new Set<() => unknown>()

/**
 * While the component is mounted, the button 刷新 (refresh) calls `repeat` instead of creating the page again, so typed
 * text is not lost. If several components use this function, the button calls every component's `repeat`.
 * `repeat` must load the data that has failed to load. It must never save anything.
 */
export function useRefreshHandler(repeat: () => unknown): void {
  handlers.add(repeat)
  onScopeDispose(() => handlers.delete(repeat))
}

/**
 * Like `useRefreshHandler`, for a component that loads several things. Call `load(work)` for each thing. The
 * button 刷新 repeats only the ones that have failed.
 */
export function useLoadsWithRetry(): (work: () => Promise<unknown>) => Promise<void> {
  const failed = new Set<() => Promise<unknown>>()

  /**
   * Calls `work`. After a failure, the button 刷新 (refresh) calls `work` again, but not the code that has called
   * `load`. So `work` must contain everything that is necessary after a success.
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

/** Part of the key of the current page. Changing it creates the page again. */
export const pageKey = ref(0)

/** Calls the handlers of all mounted components (see `useRefreshHandler`), or creates the page again if there are none. */
export function refreshMemoPage(): void {
  if (handlers.size) handlers.forEach((repeat) => repeat())
  else pageKey.value++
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
