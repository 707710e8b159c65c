import { createBackend } from '@simulator/gateways/backend'
import { gatewayUrl } from '@simulator/gateways/hosts'
import { createMapService } from '@simulator/map/mapScript'
import { vi } from 'vitest'
import { forgetGateways } from '@/common/http/trustedGateways'
import { settings } from '@/common/settings'
import { moment } from '@/common/time/moment'
import { UploadRequest } from './uploadRequest'

/** Part of the gateways' addresses only: nothing listens on it. */
export const TEST_PORT = 5173

/** Lets `fetch` and uploads talk to a fresh simulated backend in this process. */
export function connectBackend() {
  // What an earlier test's page learnt would spare this one its questions to the registry.
  forgetGateways()
  const backend = createBackend()
  settings.registryUrl = gatewayUrl('registry', TEST_PORT)
  vi.stubGlobal(
    'fetch',
    (url: string, { signal, ...init }: RequestInit = {}) =>
      new Promise<Response>((resolve, reject) => {
        signal?.addEventListener('abort', () => reject(new Error('aborted')))
        backend.fetch(new Request(url, init)).then(resolve, reject)
      }),
  )
  vi.stubGlobal('XMLHttpRequest', UploadRequest)
  vi.stubGlobal('BMap', createMapService(gatewayUrl('foreign', TEST_PORT)))
  return backend
}

/** Sets the time for the page and the backend, until a component test ends. Call it before the first request. */
export const fixClock = (time: string) =>
  // It runs on: Vue drops an event that is no younger than its listener.
  void vi.useFakeTimers({ toFake: ['Date'], now: moment(time).valueOf(), shouldAdvanceTime: true })
