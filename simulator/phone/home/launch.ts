import { showToast } from 'vant'
import { gatewayUrl, type GatewayName } from '../../gateways/hosts'
import { signedInUser, signInAs } from '../shell/session'
import { openPath } from '../shell/webViews'
import type { LauncherEntry } from './launcher'

const addressOf = (name: string) => gatewayUrl(name as GatewayName, location.port)

function addressed({ path, params = {} }: LauncherEntry) {
  const fill = (value: unknown) =>
    typeof value === 'string' ? value.replace(/^{(\w+)}$/, (_, name: string) => addressOf(name)) : value
  const [route = '', ...query] = path.split(/(?=\?)/)
  return {
    path:
      route.replace(/{(\w+)}/, (_, name: string) => encodeURIComponent(btoa(addressOf(name)))) +
      query.join('').replace(/{(\w+)}/, (_, name: string) => encodeURIComponent(addressOf(name))),
    params: Object.fromEntries(Object.entries(params).map(([key, value]) => [key, fill(value)])),
  }
}

/**
 * Signs in the one for whom a page is made. Gives the way back, unless the present user can open it: whoever has become
 * somebody else on the page stays so.
 */
async function lendPhone({ signedInAs, forMembers }: LauncherEntry) {
  const present = signedInUser()
  const canOpen = !signedInAs || present?.identityId === signedInAs || (forMembers && present?.enterpriseId)
  if (canOpen) return undefined
  await signInAs(signedInAs)
  if (!present?.identityId) return undefined
  showToast(`这一页以${signedInUser()?.realName}的身份打开，离开后恢复为${present.realName}`)
  return () => {
    if (signedInUser()?.identityId === signedInAs) void signInAs(present.identityId!)
  }
}

/** What a tap on an entry of the home screen does. */
export async function launch(entry: LauncherEntry) {
  const { name, hasNativeBar } = entry
  const giveBack = await lendPhone(entry)
  const { path, params } = addressed(entry)
  openPath(path, hasNativeBar ? { params, showNativeTop: '1', typeName: name } : { params }, giveBack)
}
