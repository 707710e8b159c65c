import { onScopeDispose } from 'vue'

let holders = 0

function count(change: number) {
  holders += change
  document.body.classList.toggle('has-low-toast', holders > 0)
}

/**
 * Moves toasts down while the calling component is mounted. Use it in components that show a text in the
 * middle of the screen, which a toast would cover.
 */
export function useLowToast(): void {
  count(1)
  onScopeDispose(() => count(-1))
}
