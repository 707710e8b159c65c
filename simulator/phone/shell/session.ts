import type { LoginInfo, NativeUserInfo } from '@/common/types/user'
import { DEFAULT_IDENTITY } from '../../data/people'
import { homeRecords } from '../../data/phoneRecords'
import { gatewayUrl } from '../../gateways/hosts'
import { controls } from './controls'
import { goHome } from './navigation'
import { pageSettings, settings } from './settings'
import type { WebView } from './stack'
import { storage } from './storage'
import { storedRecord } from './stored'

const USER_KEY = 'h5UserInfoKeyStr'

export const signedInUser = () => storage.get(USER_KEY) as LoginInfo | undefined

/** Outlives signing out, to fill in the sign-in page. */
const lastSignIn = storedRecord('lastSignIn', { loginAccount: '' })

export function storeUser(user: LoginInfo & { loginAccount?: string }) {
  storage.set(USER_KEY, user)
  if (user.loginAccount) lastSignIn.value = { loginAccount: user.loginAccount }
}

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

/** Backend and storage as on the first day. Someone who had registered is gone with them. */
export async function resetData() {
  await controls.reset()
  const { identityId } = signedInUser() ?? {}
  const user =
    (identityId && (await controls.loginInfo(identityId))) || (await controls.loginInfo(DEFAULT_IDENTITY))
  storage.clear()
  if (user) storeUser(user)
  goHome()
}

/** The signed-in user's identity in a unit; nothing when they are no member of it. */
async function identityIn(enterpriseId: string) {
  const { people } = await controls.directory()
  const userId = signedInUser()?.userId
  return people.find((person) => person.userId === userId && person.enterpriseId === enterpriseId)?.identityId
}

/** Makes a unit the current one. Who is no member of it stays themselves, as a guest. */
export async function switchUnit(enterpriseId: string) {
  const identityId = await identityIn(enterpriseId)
  const member = identityId && (await controls.loginInfo(identityId))
  if (member) return storeUser(member)

  const unit = (await controls.directory()).units.find((candidate) => candidate.enterpriseId === enterpriseId)
  if (!unit) throw new Error(`There is no unit ${enterpriseId}.`)
  const { gateway, ...names } = unit
  const asGuest = { userType: '0', organId: '', organName: '' }
  storeUser({
    ...signedInUser(),
    ...names,
    ...asGuest,
    businessGatewayUrl: gatewayUrl(gateway, location.port),
  })
}

/** The app renews an expired token by itself. Without a network it hands out the one that it has. */
async function withValidToken(user: LoginInfo) {
  if (!user.identityId || !settings.value.isOnline) return user
  const fresh = await controls.loginInfo(user.identityId).catch(() => null)
  return fresh ? { ...user, token: fresh.token } : user
}

/** Whom a page works as: its opener may have named another identity or unit. */
export async function userOf({ request }: WebView) {
  const user = signedInUser()
  if (!user) return null
  const identityId = request.identityId || (request.enterpriseId && (await identityIn(request.enterpriseId)))
  const other = identityId && identityId !== user.identityId && (await controls.loginInfo(identityId))
  return other || withValidToken(user)
}

export async function userInfoFor(view: WebView): Promise<NativeUserInfo> {
  const loginInfo = await userOf(view)
  return {
    ...pageSettings(),
    ...homeRecords,
    ...(view.nativeBar && { navTopPadding: 0 }),
    loginInfo,
    token: loginInfo?.token ?? '',
    loginAccount: lastSignIn.value.loginAccount,
    deviceId: 'simulated-phone',
    deviceName: '模拟手机',
    appName: '青禾办公',
    appReleaseVersion: '1.0.0',
    showBackFlag: '1',
    params: view.request.params && JSON.stringify(view.request.params),
  }
}
