import type { LoginInfo, NativeUserInfo } from '@/common/types/user'
import { controls } from './controls'
import { goHome } from './navigation'
import { settings } from './settings'
import type { WebView } from './stack'
import { storage } from './storage'

const USER_KEY = 'h5UserInfoKeyStr'

export const signedInUser = () => storage.get(USER_KEY) as LoginInfo | undefined

export const storeUser = (user: LoginInfo) => storage.set(USER_KEY, user)

export async function signInAs(identityId: string) {
  const user = await controls.loginInfo(identityId)
  if (!user) throw new Error(`Nobody has the identity ${identityId}.`)
  storeUser(user)
  goHome()
}

export function signOut() {
  storage.remove(USER_KEY)
  goHome()
}

/** The signed-in user's identity in a unit; nothing when they are no member of it. */
export async function identityIn(enterpriseId: string) {
  const { people } = await controls.directory()
  const userId = signedInUser()?.userId
  return people.find((person) => person.userId === userId && person.enterpriseId === enterpriseId)?.identityId
}

/** The app renews an expired token by itself. Without a network it hands out the one that it has. */
async function withValidToken(user: LoginInfo) {
  if (!user.identityId || !settings.value.isOnline) return user
  const fresh = await controls.loginInfo(user.identityId).catch(() => null)
  return fresh ? { ...user, token: fresh.token } : user
}

async function userOf({ request }: WebView) {
  const user = signedInUser()
  if (!user) return null
  const identityId = request.identityId || (request.enterpriseId && (await identityIn(request.enterpriseId)))
  const other = identityId && identityId !== user.identityId && (await controls.loginInfo(identityId))
  return other || withValidToken(user)
}

export async function userInfoFor(view: WebView): Promise<NativeUserInfo> {
  const loginInfo = await userOf(view)
  const { theme, appKey, deviceType, navTopPadding, navBottomPadding, appInstallInfo } = settings.value
  return {
    loginInfo,
    token: loginInfo?.token ?? '',
    theme,
    appKey,
    deviceType,
    navTopPadding: view.nativeBar ? 0 : navTopPadding,
    navBottomPadding,
    appInstallInfo,
    deviceId: 'simulated-phone',
    deviceName: '模拟手机',
    appName: '青禾办公',
    appReleaseVersion: '1.0.0',
    showBackFlag: '1',
    params: view.request.params && JSON.stringify(view.request.params),
  }
}
