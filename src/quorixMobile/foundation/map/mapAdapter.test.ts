import { expect, onTestFinished, test, vi } from 'vitest'
import { providerOf } from './mapAdapter'
import type { MapService } from './mapService'

test('a question that the service never answers ends with nothing', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  class Geolocation {
    getCurrentPosition() {}
  }
  const position = providerOf({ Geolocation } as unknown as MapService).locate()
  await vi.runAllTimersAsync()
  expect(await position).toBeUndefined()
})
