import { nextTick } from 'vue'

export const KEYSTROKES = 30

export const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

const nextTask = () =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = resolve
    port2.postMessage(null)
  })

/** Acts at the start of a frame and stops after it: script, layout and painting count, waiting does not. */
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

/** The mean of many keystrokes into the first field, since the clock is coarse. */
export async function timeTyping(input: HTMLInputElement) {
  input.focus()
  let total = 0
  for (let count = 0; count < KEYSTROKES; count++) {
    const { time } = await timed(() => document.execCommand('insertText', false, 'a'))
    total += time
  }
  return total / KEYSTROKES
}

/** Longer than any animation that a step starts. */
const SETTLING_MS = 600

/** The processor time of a step with all that follows from it, animations included. Waiting does not count. */
export async function settled<Result>(act: () => Promise<Result>) {
  const before = await window.readBusyTime()
  const result = await act()
  await pause(SETTLING_MS)
  return { result, time: (await window.readBusyTime()) - before }
}

declare global {
  interface Window {
    /** Lent by the group "forms": the milliseconds that the page's thread has worked so far. */
    readBusyTime(): Promise<number>
  }
}
