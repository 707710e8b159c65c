import { nextTick } from 'vue'

export const KEYSTROKES = 30

export const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

const nextTask = () =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = resolve
    port2.postMessage(null)
  })

/**
 * Runs `act` at the start of a frame, and measures the time until the end of this frame. This includes
 * scripts, layout and painting, but no waiting for the next frame.
 */
export async function timed<Result>(act: () => Result | Promise<Result>) {
  await new Promise(requestAnimationFrame)
  const start = performance.now()
  const result = await act()
  await nextTick()
  await nextTask()
  return { result, time: performance.now() - start }
}

export function ensure(isSound: boolean, fault: string) {
  if (!isSound) throw new Error(fault)
}

/**
 * Returns the average time of many keystrokes, because the browser's clock is not exact enough to measure a
 * single keystroke.
 */
export async function timeTyping(input: HTMLInputElement) {
  input.focus()
  let total = 0
  for (let count = 0; count < KEYSTROKES; count++) {
    const { time } = await timed(() => document.execCommand('insertText', false, 'a'))
    total += time
  }
  return total / KEYSTROKES
}

/** How long to wait after a step, in milliseconds. This is longer than every animation that a step starts. */
const SETTLING_MS = 600

/**
 * Runs `act`, and returns how long the processor has worked for it. This includes everything that follows
 * from `act`, such as animations. Time spent waiting does not count.
 */
export async function settled<Result>(act: () => Promise<Result>) {
  const before = await window.readBusyTime()
  const result = await act()
  await pause(SETTLING_MS)
  return { result, time: (await window.readBusyTime()) - before }
}

declare global {
  interface Window {
    /**
     * Returns how many milliseconds the page's thread has worked so far. Only exists after `lendBusyClock`
     * was called for the page.
     */
    readBusyTime(): Promise<number>
  }
}
