import { onBeforeUnmount } from 'vue'

/**
 * If the phone is offline now, calls `retry` as soon as it is online again. For components that replace
 * content which could not be loaded.
 */
export function useRetryOnline(retry: () => void): void {
  if (navigator.onLine) return
  window.addEventListener('online', retry)
  onBeforeUnmount(() => window.removeEventListener('online', retry))
}
