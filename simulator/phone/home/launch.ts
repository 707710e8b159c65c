import { showToast } from 'vant'
import { gatewayUrl, type GatewayName } from '../../gateways/hosts'
import { signInTemporarily, signedInUser } from '../shell/session'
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
 * Signs in another person if the current user cannot open the page. The current user is signed in again when
 * the page is closed.
 */
async function signInForEntry({ signedInAs, forMembers }: LauncherEntry) {
  const owner = signedInUser()
  const canOpen = !signedInAs || owner?.identityId === signedInAs || (forMembers && owner?.enterpriseId)
  if (canOpen) return
  await signInTemporarily(signedInAs)
  if (owner) showToast(`这一页以${signedInUser()?.realName}的身份打开，\n离开后恢复为${owner.realName}`)
}

/** Opens the page of an entry after the user has tapped it on the home screen. */
export async function launch(entry: LauncherEntry): Promise<void> {
  const { name, hasNativeBar } = entry
  await signInForEntry(entry)
  const { path, params } = addressed(entry)
  openPath(path, hasNativeBar ? { params, showNativeTop: '1', typeName: name } : { params })
}
