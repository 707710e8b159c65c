import { toastText } from '@testing/screen'
import { expect, test, vi } from 'vitest'
import { toastFailure } from './toast'

test('the same failure a second time is shown for its full time', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  for (const attempt of [1, 2, 3]) {
    toastFailure('密码错误')
    await vi.advanceTimersByTimeAsync(2500)
    expect(await toastText(), `attempt ${attempt}`).toBe('密码错误')
  }
  await vi.advanceTimersByTimeAsync(1000)
  expect(await toastText()).toBe('')
})
