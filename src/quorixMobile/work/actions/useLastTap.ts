import { onScopeDispose } from 'vue'

const PAUSE_MS = 500

/** Of taps that follow each other quickly only the last acts, after a pause, on what it was given itself. */
export function useLastTap<Tapped>(act: (tapped: Tapped) => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return (tapped: Tapped) => {
    clearTimeout(timer)
    timer = setTimeout(() => void act(tapped), PAUSE_MS)
  }
}
