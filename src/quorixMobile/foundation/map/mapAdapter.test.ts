import { expect, onTestFinished, test, vi } from 'vitest'
import { createMapProvider } from './mapAdapter'
import type { MapService } from './mapService'

test('requesting the position of the phone times out if the map service never responds', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  class Geolocation {
    getCurrentPosition() {}
  }
  const position = createMapProvider({ Geolocation } as unknown as MapService).locate()
  await vi.runAllTimersAsync()
  expect(await position).toBeUndefined()
})
