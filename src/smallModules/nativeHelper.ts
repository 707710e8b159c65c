import type { CustomKey, CustomKeys } from '@/common/bridge/protocol'
import { VARovaru } from '@/common/bridge/VARovaru'
import { readJson, readJsonList, readJsonRecord, withoutUnset } from '@/common/json'
import { tabStorage } from '@/common/session/tabStorage'
import { settings } from '@/common/settings'
import type { BackResult, NativePageRequest } from '@/common/types/pages'
import type { LoginInfo } from '@/common/types/user'
import { closePage } from '@/common/use/closePage'
import { runningModule } from './module'

/** Under this key the shell keeps the signed-in user. */
const key = 'h5UserInfoKeyStr'

export const isNativeShell = () => true

export const callNativeCustomKey = VARovaru.performNativeMethodWithCustomKey

/** The shell's answer to a custom key. It has no time-out and never fails. */
export const askShell = <Key extends CustomKey>(type: Key, params: CustomKeys[Key]) =>
  new Promise<string | undefined>((resolve) => callNativeCustomKey(type, params, resolve))

export const keepLocalUserInfo = (value: unknown) => tabStorage.set('localUserInfo', JSON.stringify(value))

/** Resolves with the record as the shell holds it, once it does. */
async function saveUserInfoToNative(user: LoginInfo): Promise<LoginInfo> {
  const value = { ...user, id: user.identityId ?? '', registryGatewayUrl: settings.registryUrl }
  await askShell('setStorage', { key, value })
  return value
}

export const nativeUserHelper = {
  /** The shell's answer to "userInfo", unparsed. */
  getLocalUserInfo: () => new Promise<string | undefined>(VARovaru.getUserInfoFromNative),
  saveUserInfoToNative,
  toolGetUserInfoFromNative: () =>
    askShell('getStorage', { key }).then((answer) => withoutUnset(readJsonRecord<LoginInfo>(answer))),
  clearLocalUserInfo: () => askShell('clearStorage', { key }),
  getCurrentMobileContacts: () =>
    askShell('getContacts', {}).then((answer) => withoutUnset(readJsonList(answer))),

  /** Leaves for the shell's home, but not before the shell has stored who enters it. */
  async loginIntoRootEnter(user?: LoginInfo) {
    const request = user === undefined ? {} : { item: await saveUserInfoToNative(user) }
    callNativeCustomKey('goRootEnter', request)
  },

  /** One line in the shell's debug log. Never give it a password, a code or a token. */
  alertMsg: (value: unknown = {}) => VARovaru.openAlertFromNative({ type: 0, msg: JSON.stringify(value) }),
}

/**
 * Opens a route in a new web view; the query's `localKey` names another module. The query becomes part of an
 * address: secrets stay in memory and go on by a client route. `onClosed` gets the `data` of the page's result.
 */
export function jumpToWebPage(
  path = '',
  query: { localKey?: string } & Record<string, unknown> = {},
  onClosed?: (data: unknown) => void,
): void {
  const localKey = query.localKey || runningModule().localKey
  callNativeCustomKey(
    'nativeJump',
    { path: `index.html#${path}`, query: { ...query, localKey }, jumpType: 'queryType' },
    onClosed && ((answer) => onClosed(readJson(answer) ?? answer)),
  )
}

/** Opens one of the shell's own screens. */
export function openNativePage(request: NativePageRequest): void {
  VARovaru.pushToNativePage(request)
}

/** `closePage` for screens whose opener expects a record in any case. */
export const goBackToNative = (result: BackResult = {}, lastWords?: string): void =>
  closePage(result, lastWords)
