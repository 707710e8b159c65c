import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useCodePreload, type PreloadStep } from './useCodePreload'

beforeEach(() => void vi.useFakeTimers())
const longEnough = () => vi.advanceTimersByTimeAsync(5000)

function screenWith(...steps: PreloadStep[]) {
  const isShown = ref(false)
  const scope = effectScope()
  scope.run(() => useCodePreload(() => isShown.value, steps))
  return { show: () => (isShown.value = true), leave: () => scope.stop() }
}

test('code is loaded in advance only after the screen is shown', async () => {
  let arrive = () => {}
  const first = vi.fn(() => new Promise<void>((resolve) => (arrive = resolve)))
  const second = vi.fn()
  const screen = screenWith(first, second)
  await longEnough()
  expect(first).not.toHaveBeenCalled()

  screen.show()
  await longEnough()
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([1, 0])

  arrive()
  await longEnough()
  expect(second).toHaveBeenCalledOnce()
})

test('loading code in advance stops when the screen closes or a file fails to load', async () => {
  const never = vi.fn()
  const left = screenWith(() => left.leave(), never)
  const failing = screenWith(() => Promise.reject(new Error('No such file.')), never)
  left.show()
  failing.show()
  await longEnough()
  expect(never).not.toHaveBeenCalled()
})
