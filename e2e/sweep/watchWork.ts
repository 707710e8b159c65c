export interface Work {
  /** How much has begun so far. It rises between two looks if anything happened in between. */
  begun: number
  /** What is under way: the address of a request or a file, or a few words. */
  pending: string[]
}

declare global {
  interface Window {
    sweepWatch: { look(): Promise<Work>; takeToasts(): string[]; forget(): void }
  }
}

/**
 * Keeps count of what a frame has under way. The browser gets this function's text before any script of the
 * page, so it may use nothing from outside its own body.
 */
export function watchWork() {
  /** A longer timer is a time-out or the life of a toast, not a step of opening. */
  const LONGEST_PAUSE_MS = 500
  /** A timer that is set again and again is a clock, which never ends. */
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

  // Lazy code counts until it has run, which is later than its arrival.
  const appendChild = Reflect.get(Node.prototype, 'appendChild')
  Node.prototype.appendChild = function <Child extends Node>(child: Child) {
    if (child instanceof HTMLScriptElement && child.src) {
      const end = begin(child, child.src)
      child.addEventListener('load', end)
      child.addEventListener('error', end)
    }
    return appendChild.call(this, child) as Child
  }

  // A toast can come and go between two looks, and its page with it, so the phone keeps the texts.
  let lastToast = ''
  new MutationObserver(() => {
    const toast = document.querySelector('.van-toast')
    if (!toast?.checkVisibility() || toast.textContent === lastToast) return
    lastToast = toast.textContent
    window.parent.postMessage({ sweepToast: lastToast }, '*')
  }).observe(document, { childList: true, characterData: true, subtree: true })

  // Messages keep their order: once the echo is back, the phone has heard all that the page said before.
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
      // Observers of size and position report with the next drawing.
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

  /** For a phone that starts anew: the next page may set the same timers, and show the same toast. */
  function forget() {
    ticks.clear()
    toasts.length = 0
    lastToast = ''
  }

  window.sweepWatch = { look, takeToasts: () => toasts.splice(0), forget }
}
