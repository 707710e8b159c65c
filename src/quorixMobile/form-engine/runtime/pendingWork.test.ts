import { expect, it, vi } from 'vitest'
import { createPendingWork } from './pendingWork'

it('a save also waits for a second request that needs the response of the first', async () => {
  vi.useFakeTimers()
  const { waitFor, settled } = createPendingWork()
  const after = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
  const start = Date.now()
  const waited = async () => {
    await settled()
    return Date.now() - start
  }

  waitFor(after(5000).then(() => waitFor(after(2000))))
  const first = waited()
  await vi.advanceTimersByTimeAsync(8000)
  expect(await first).toBe(7000)

  const clock = setInterval(() => waitFor(after(2000)), 1000)
  waitFor(after(1000))
  const second = waited()
  await vi.advanceTimersByTimeAsync(20_000)
  clearInterval(clock)
  expect(await second).toBe(8000 + 12_000)
})

it('only the first save waits for a response that never arrives', async () => {
  vi.useFakeTimers()
  const { waitFor, settled } = createPendingWork()
  waitFor(new Promise(() => {}))
  async function timeOfSave() {
    const start = Date.now()
    const saved = settled().then(() => Date.now() - start)
    await vi.advanceTimersByTimeAsync(20_000)
    return saved
  }
  expect([await timeOfSave(), await timeOfSave()]).toEqual([12_000, 0])
})
