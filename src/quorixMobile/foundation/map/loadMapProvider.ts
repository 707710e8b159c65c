import { withQuery } from '@/common/http/address'
import { TransportFailure } from '@/common/http/failure'
import { settings } from '@/common/settings'
import { createMapProvider } from './mapAdapter'
import type { MapProvider } from './MapProvider'

const LONGEST_WAIT_MS = 20_000

let loading: Promise<void> | undefined

/**
 * Loads the script of the map service. That script loads further scripts, and calls `onMapServiceReady` when
 * all of them are ready. The `load` event of the first script would be too early.
 */
function loadScript() {
  const script = document.createElement('script')
  const { scriptUrl, accessKey } = settings.map
  script.src = withQuery(scriptUrl, { v: '3.0', ak: accessKey, callback: 'onMapServiceReady' })
  let timer: ReturnType<typeof setTimeout>

  return new Promise<void>((resolve, reject) => {
    const fail = () => reject(new TransportFailure('status', 'The script of the map service did not load.'))
    globalThis.onMapServiceReady = resolve
    script.onerror = fail
    timer = setTimeout(fail, LONGEST_WAIT_MS)
    document.head.appendChild(script)
  }).finally(() => {
    clearTimeout(timer)
    script.remove()
    loading = undefined
  })
}

/**
 * Returns the map service. Loads its script when the first map is needed. If loading fails, the next call
 * tries again.
 */
export async function loadMapProvider(): Promise<MapProvider> {
  if (loading || !globalThis.BMap?.Map) await (loading ??= loadScript())
  if (!globalThis.BMap) throw new Error('The script of the map service brought no map.')
  return createMapProvider(globalThis.BMap)
}
