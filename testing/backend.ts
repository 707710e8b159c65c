import { createBackend } from '@simulator/gateways/backend'
import { gatewayUrl } from '@simulator/gateways/hosts'
import { createMapForTests } from '@simulator/map/mapScript'
import { vi } from 'vitest'
import { forgetGatewaysInTests } from '@/common/http/trustedGateways'
import { settings } from '@/common/settings'
import { moment } from '@/common/time/moment'
import { UploadRequest } from './uploadRequest'

/** The port in the URLs of the simulated gateways. No server listens there, because tests replace `fetch`. */
export const TEST_PORT = 5173

/** Creates a new simulated backend in this process, and connects `fetch` and uploads to it. */
export function connectBackend() {
  // Forgets the gateways that the registry has confirmed in earlier tests. Otherwise the pages of this test
  // would not ask the registry whether a gateway is genuine.
  forgetGatewaysInTests()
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
  vi.stubGlobal('BMap', createMapForTests(gatewayUrl('foreign', TEST_PORT)))
  return backend
}

/**
 * Sets the current time for the page and the backend, until the component test ends. Call it before the first
 * request.
 */
export const startClockAt = (time: string) =>
  // Lets the clock continue to run from this time. If the clock stopped, Vue would ignore some bubbling
  // events, because they would not be newer than the event listener.
  void vi.useFakeTimers({ toFake: ['Date'], now: moment(time).valueOf(), shouldAdvanceTime: true })
