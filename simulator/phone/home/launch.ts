import { gatewayUrl } from '../../gateways/hosts'
import { signInAs } from '../shell/session'
import { openPath } from '../shell/webViews'
import type { LauncherEntry } from './launcher'

const GATEWAY = '{gateway}'

function addressed({ path, params = {}, gateway }: LauncherEntry) {
  if (!gateway) return { path, params }
  const address = gatewayUrl(gateway, location.port)
  const values = Object.entries(params).map(([key, value]) => [key, value === GATEWAY ? address : value])
  return {
    path: path.replace(GATEWAY, encodeURIComponent(btoa(address))),
    params: Object.fromEntries(values) as Record<string, unknown>,
  }
}

/** What a tap on an entry of the home screen does. */
export async function launch(entry: LauncherEntry) {
  const { name, hasNativeBar, signedInAs } = entry
  if (signedInAs) await signInAs(signedInAs)
  const { path, params } = addressed(entry)
  openPath(path, hasNativeBar ? { params, showNativeTop: '1', typeName: name } : { params })
}
