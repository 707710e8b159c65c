import { gatewayUrl, type GatewayName } from '../../gateways/hosts'
import { signInAs } from '../shell/session'
import { openPath } from '../shell/webViews'
import type { LauncherEntry } from './launcher'

const addressOf = (name: string) => gatewayUrl(name as GatewayName, location.port)

function addressed({ path, params = {} }: LauncherEntry) {
  const fill = (value: unknown) =>
    typeof value === 'string' ? value.replace(/^{(\w+)}$/, (_, name: string) => addressOf(name)) : value
  return {
    path: path.replace(/{(\w+)}/, (_, name: string) => encodeURIComponent(btoa(addressOf(name)))),
    params: Object.fromEntries(Object.entries(params).map(([key, value]) => [key, fill(value)])),
  }
}

/** What a tap on an entry of the home screen does. */
export async function launch(entry: LauncherEntry) {
  const { name, hasNativeBar, signedInAs } = entry
  if (signedInAs) await signInAs(signedInAs)
  const { path, params } = addressed(entry)
  openPath(path, hasNativeBar ? { params, showNativeTop: '1', typeName: name } : { params })
}
