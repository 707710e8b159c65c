import { onBeforeUnmount } from 'vue'

/** A view that takes the place of content while the phone is offline asks for it again when the phone is back. */
export function useRetryOnline(retry: () => void): void {
  if (navigator.onLine) return
  window.addEventListener('online', retry)
  onBeforeUnmount(() => window.removeEventListener('online', retry))
}
