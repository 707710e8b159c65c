import { onScopeDispose } from 'vue'

/** Longer than the pause between two letters of a word. */
const WORD_PAUSE_MS = 1000

interface TypingPauseOptions {
  /** How long typing must rest, once a word is in. */
  pauseMs?: number
  /** For what stores the text: it waits for the end of the word, which comes at the latest when the field is left. */
  needsWholeWord?: boolean
}

/**
 * For whatever acts by itself while one types: `start` it with every change. A word that the keyboard still composes
 * ("zhang" on the way to 张) is left alone. But Android keyboards compose plain letters too, until a blank or the end,
 * and there a search must come all the same: it takes a longer rest for the end of the word.
 *
 * What the user presses never waits: buttons see the text as it is.
 */
export function useTypingPause(
  act: () => unknown,
  { pauseMs = 300, needsWholeWord = false }: TypingPauseOptions = {},
) {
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

  // On the whole page: the field may stand in any component. One that is taken away ends no word, but loses the focus.
  const events = ['compositionstart', 'compositionend', 'focusout']
  for (const name of events) document.addEventListener(name, onWord, true)
  onScopeDispose(() => {
    stop()
    for (const name of events) document.removeEventListener(name, onWord, true)
  })

  return { start, stop }
}
