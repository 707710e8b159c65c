export interface Work {
  /**
   * The number of activities that have begun so far. If it is higher than at the last check, something has
   * happened in between.
   */
  begun: number
  /** The activities that have not ended yet: the URL of a request or a file, or a short description. */
  pending: string[]
}

declare global {
  interface Window {
    sweepWatch: { look(): Promise<Work>; takeToasts(): string[]; forget(): void }
  }
}

/**
 * Counts what a page is doing: requests, short timers, scripts and animations. The function is sent to the
 * browser as text and runs before the page's scripts, so it must not use anything from outside its own body.
 */
export function watchWork() {
  /** Longer timers are not counted. They are time limits, or the time for which a toast is visible. */
  const LONGEST_PAUSE_MS = 500
  /**
   * A timer that was set more often than this belongs to a clock on the page. It is no longer counted,
   * because a clock never stops.
   */
  const CLOCK_TICKS = 5
  const setTimeout = window.setTimeout.bind(window)
  const clearTimeout = window.clearTimeout.bind(window)
  const fetch = window.fetch.bind(window)
  const pending = new Map<unknown, string>()
  const toasts: string[] = []
  let begun = 0

  function begin(key: unknown, what: string) {
    begun++
    pending.set(key, what)
    return () => void pending.delete(key)
  }
  const during = <T>(what: string, work: Promise<T>) => work.finally(begin(work, what))

  window.fetch = (input, options) =>
    during(input instanceof Request ? input.url : String(input), fetch(input, options))
  for (const name of ['text', 'json', 'blob', 'arrayBuffer'] as const) {
    const read: () => Promise<unknown> = Reflect.get(Response.prototype, name)
    Response.prototype[name] = function (this: Response) {
      return during(this.url, read.call(this)) as never
    }
  }

  const ticks = new Map<string, number>()
  Object.assign(window, {
    setTimeout(run: (...values: unknown[]) => void, delay = 0, ...values: unknown[]) {
      const kind = `${delay} ${String(run)}`
      ticks.set(kind, (ticks.get(kind) ?? 0) + 1)
      const isPause = delay <= LONGEST_PAUSE_MS && ticks.get(kind)! <= CLOCK_TICKS
      if (!isPause) return setTimeout(run, delay, ...values)
      const timer = setTimeout(() => {
        pending.delete(timer)
        run(...values)
      }, delay)
      begin(timer, `a timer of ${delay} ms`)
      return timer
    },
    clearTimeout(timer: number) {
      pending.delete(timer)
      clearTimeout(timer)
    },
  })

  // A lazily loaded script counts as pending until it has run, not only until it has been downloaded.
  const appendChild = Reflect.get(Node.prototype, 'appendChild')
  Node.prototype.appendChild = function <Child extends Node>(child: Child) {
    if (child instanceof HTMLScriptElement && child.src) {
      const end = begin(child, child.src)
      child.addEventListener('load', end)
      child.addEventListener('error', end)
    }
    return appendChild.call(this, child) as Child
  }

  // Sends the text of each toast to the simulated phone, which stores it. The test only looks at the page
  // from time to time. Until then, the toast may have disappeared, or the page may have closed.
  let lastToast = ''
  new MutationObserver(() => {
    const toast = document.querySelector('.van-toast')
    if (!toast?.checkVisibility() || toast.textContent === lastToast) return
    lastToast = toast.textContent
    window.parent.postMessage({ sweepToast: lastToast }, '*')
  }).observe(document, { childList: true, characterData: true, subtree: true })

  // The page sends "sweep:call", and the phone replies with "sweep:echo". Messages arrive in the order in
  // which they were sent. So when the reply arrives, the phone has received all earlier messages of the page.
  let onEcho = () => {}
  window.addEventListener('message', ({ data, source }) => {
    if (data === 'sweep:call') (source as Window | null)?.postMessage('sweep:echo', '*')
    else if (data === 'sweep:echo') onEcho()
    else if (data?.sweepToast) toasts.push(data.sweepToast)
    else begun++
  })

  const isEnding = (animation: Animation) =>
    animation.playState === 'running' && Number(animation.effect?.getComputedTiming().endTime) <= 1000

  async function look(): Promise<Work> {
    if (window.parent !== window) {
      // Waits for the next frame, because observers of sizes and positions are only called then.
      await new Promise(requestAnimationFrame)
      await new Promise<void>((resolve) => {
        onEcho = resolve
        window.parent.postMessage('sweep:call', '*')
      })
    }
    const underWay = [...pending.values()]
    if (document.readyState !== 'complete') underWay.push('the document')
    if (document.getAnimations().some(isEnding)) underWay.push('an animation')
    return { begun, pending: underWay }
  }

  /**
   * Forgets the recorded timers and toasts. Call this function before another page is opened. Otherwise, a
   * toast with the same text as the last one would not be recorded. Also, a timer that every page sets once
   * would soon be ignored, because it would look like a ticking clock.
   */
  function forget() {
    ticks.clear()
    toasts.length = 0
    lastToast = ''
  }

  window.sweepWatch = { look, takeToasts: () => toasts.splice(0), forget }
}
