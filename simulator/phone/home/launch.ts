import { showToast } from 'vant'
import { gatewayUrl, type GatewayName } from '../../gateways/hosts'
import { lendTo, signedInUser } from '../shell/session'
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

/** The phone is lent only to somebody who can open a page that its user cannot. */
async function lendFor({ signedInAs, forMembers }: LauncherEntry) {
  const owner = signedInUser()
  const canOpen = !signedInAs || owner?.identityId === signedInAs || (forMembers && owner?.enterpriseId)
  if (canOpen) return
  await lendTo(signedInAs)
  if (owner) showToast(`这一页以${signedInUser()?.realName}的身份打开，\n离开后恢复为${owner.realName}`)
}

/** What a tap on an entry of the home screen does. */
export async function launch(entry: LauncherEntry) {
  const { name, hasNativeBar } = entry
  await lendFor(entry)
  const { path, params } = addressed(entry)
  openPath(path, hasNativeBar ? { params, showNativeTop: '1', typeName: name } : { params })
}
