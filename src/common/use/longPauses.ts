import { ref } from 'vue'

/** After shorter pauses nothing is loaded again, because users often look at another app for a moment. */
const LONG_PAUSE_MS = 60_000

const count = ref(0)
// Not 0: the native app can load a page before it shows it. All lists would then be loaded twice.
let hiddenAt = Date.now()

/**
 * Increases when the user comes back to the page after at least a minute, for example because the phone was locked.
 * Meanwhile, colleagues may have changed what the page shows.
 */
export const longPauses = (): number => count.value

globalThis.document?.addEventListener('visibilitychange', () => {
  if (document.hidden) hiddenAt = Date.now()
  else if (Date.now() - hiddenAt >= LONG_PAUSE_MS) count.value++
})
