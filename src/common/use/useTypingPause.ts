import { onScopeDispose } from 'vue'

/**
 * While the keyboard is composing a word, `useTypingPause` waits at least this long for the next letter.
 * Users usually type it sooner.
 */
const WORD_PAUSE_MS = 1000

interface TypingPauseOptions {
  /**
   * How long the user must stop typing before `act` is called, in milliseconds. While the keyboard is
   * composing a word, the pause is at least one second.
   */
  pauseMs?: number
  /**
   * Set this if `act` saves the text. `act` is then not called in the middle of a word, but only when the
   * word is complete or the user leaves the field.
   */
  needsWholeWord?: boolean
}

/**
 * Calls `act` when the user has stopped typing, for example to search automatically. Call `start` after every
 * change of the text.
 * Some keyboards first compose a word, such as "zhang" for 张. During that time, the pause before `act` is
 * longer. A search cannot wait for the complete word: on Android, a word may only be complete when the user
 * types a space or leaves the field.
 */
export function useTypingPause(
  act: () => unknown,
  { pauseMs = 300, needsWholeWord = false }: TypingPauseOptions = {},
): { start: () => void; stop: () => void } {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isComposing = false
  let isWaiting = false

  function stop() {
    clearTimeout(timer)
    isWaiting = false
  }

  function start() {
    stop()
    isWaiting = true
    if (isComposing && needsWholeWord) return
    const rest = isComposing ? Math.max(pauseMs, WORD_PAUSE_MS) : pauseMs
    timer = setTimeout(() => {
      isWaiting = false
      void act()
    }, rest)
  }

  function onWord({ type }: Event) {
    isComposing = type === 'compositionstart'
    if (!isComposing && isWaiting) start()
  }

  // Listens on the whole document, because the field may be in any component. "focusout" is needed if a field
  // is removed while a word is being composed, because the browser then sends no "compositionend".
  const events = ['compositionstart', 'compositionend', 'focusout']
  for (const name of events) document.addEventListener(name, onWord, true)
  onScopeDispose(() => {
    stop()
    for (const name of events) document.removeEventListener(name, onWord, true)
  })

  return { start, stop }
}
