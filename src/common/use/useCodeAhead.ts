import { onScopeDispose, watch } from 'vue'

/** Fetches the code of something that the user is likely to open next. */
export type CodeStep = () => unknown

/** The rows' own follow-ups come first: their buttons, labels and pictures. */
const HEAD_START_MS = 300

/** Old iOS cannot say when it is idle; a timer at least lets taps and frames pass. */
const idle = () =>
  new Promise((resolve) =>
    'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 50),
  )

/**
 * Once a screen `isShown`, takes the steps one by one whenever the page is idle, so that the first tap finds its
 * code. A failure is nobody's business yet: the view that needs the code asks again, and says so if it must.
 */
export function useCodeAhead(isShown: () => boolean, steps: readonly CodeStep[]): void {
  const left = [...steps]
  let timer: ReturnType<typeof setTimeout> | undefined

  async function takeSteps() {
    while (left.length) {
      await idle()
      await left.shift()?.()
    }
  }

  function start() {
    timer ??= setTimeout(() => void takeSteps().catch(() => undefined), HEAD_START_MS)
  }

  watch(isShown, (shown) => shown && start(), { immediate: true })
  onScopeDispose(() => {
    clearTimeout(timer)
    left.length = 0
  })
}
