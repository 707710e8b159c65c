import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useCodeAhead, type CodeStep } from './useCodeAhead'

beforeEach(() => void vi.useFakeTimers())
const longEnough = () => vi.advanceTimersByTimeAsync(5000)

function screenWith(...steps: CodeStep[]) {
  const isShown = ref(false)
  const scope = effectScope()
  scope.run(() => useCodeAhead(() => isShown.value, steps))
  return { show: () => (isShown.value = true), leave: () => scope.stop() }
}

test('nothing is fetched before the screen shows, and then one thing after the other', async () => {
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

test('it ends with the screen, and silently with a failure', async () => {
  const never = vi.fn()
  const left = screenWith(() => left.leave(), never)
  const failing = screenWith(() => Promise.reject(new Error('No such file.')), never)
  left.show()
  failing.show()
  await longEnough()
  expect(never).not.toHaveBeenCalled()
})
