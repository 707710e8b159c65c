import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { noteLostResponse } from '../http/lostResponses'
import { useReloadAfterLostResponse } from './useReloadAfterLostResponse'

test('after a lost response, the page reloads its lists once, and not before the phone is online again', async () => {
  vi.useFakeTimers()
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const scope = effectScope()
  const reload = vi.fn()
  scope.run(() => useReloadAfterLostResponse(reload))
  noteLostResponse()
  await vi.runAllTimersAsync()
  expect(reload).not.toHaveBeenCalled()

  onLine.mockReturnValue(true)
  for (let times = 0; times < 2; times++) window.dispatchEvent(new Event('online'))
  await vi.runAllTimersAsync()
  expect(reload).toHaveBeenCalledTimes(1)

  onLine.mockReturnValue(false)
  noteLostResponse()
  await vi.runAllTimersAsync()
  scope.stop()
  window.dispatchEvent(new Event('online'))
  await vi.runAllTimersAsync()
  expect(reload).toHaveBeenCalledTimes(1)
  vi.useRealTimers()
  onLine.mockRestore()
})
