import { onScopeDispose } from 'vue'

let holders = 0

function count(change: number) {
  holders += change
  document.body.classList.toggle('has-low-toast', holders > 0)
}

/** While the calling view lives, toasts stand low: it has words of its own in the middle of the screen. */
export function useLowToast(): void {
  count(1)
  onScopeDispose(() => count(-1))
}
