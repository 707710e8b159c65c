import { expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useEstimatedProgress } from './useEstimatedProgress'

test('the progress reaches 100% only after loading has finished', async () => {
  vi.useFakeTimers()
  const isFinished = ref(false)
  const scope = effectScope()
  const percentage = scope.run(() => useEstimatedProgress(() => isFinished.value))
  const after = async (ms: number) => (await vi.advanceTimersByTimeAsync(ms), percentage?.value)

  expect([await after(8700), await after(60_000)]).toEqual([97, 98])
  isFinished.value = true
  expect(await after(5)).toBe(100)
  isFinished.value = false
  expect(await after(0)).toBe(10)
  scope.stop()
  expect(vi.getTimerCount()).toBe(0)
})

test('the progress bar is full 0.2 seconds after loading, even on a slow phone', async () => {
  vi.useFakeTimers()
  const clock = vi.spyOn(performance, 'now').mockReturnValue(0)
  const isFinished = ref(false)
  const scope = effectScope()
  const percentage = scope.run(() => useEstimatedProgress(() => isFinished.value))
  isFinished.value = true
  await nextTick()

  clock.mockReturnValue(200)
  await vi.advanceTimersByTimeAsync(1)
  expect(percentage?.value).toBe(100)
  scope.stop()
})
