import type { CustomKey, CustomKeys } from '@/common/bridge/protocol'
import { VARovaru } from '@/common/bridge/VARovaru'
import { readJson, readJsonList, readJsonRecord, withoutNullFields } from '@/common/json'
import { tabStorage } from '@/common/session/textStorage'
import { settings } from '@/common/settings'
import type { BackResult, NativePageRequest } from '@/common/types/pages'
import type { LoginInfo } from '@/common/types/user'
import { closePage } from '@/common/use/closePage'
import { runningModule } from './module'

/** The key under which the shell stores the signed-in user. */
const key = 'h5UserInfoKeyStr'

/** Always true, because the pages that use this file only run inside the native app. */
export const isNativeShell = () => true

export const callNativeCustomKey = VARovaru.performNativeMethodWithCustomKey

/**
 * Sends a request to the shell, and resolves with the response. Never fails and has no time-out, so the
 * promise stays pending if the shell does not respond.
 */
export const askShell = <Key extends CustomKey>(
  type: Key,
  params: CustomKeys[Key],
): Promise<string | undefined> =>
  new Promise<string | undefined>((resolve) => callNativeCustomKey(type, params, resolve))

/** Stores the shell's response to "userInfo" in the storage of this tab. */
export const keepLocalUserInfo = (value: unknown) => tabStorage.set('localUserInfo', JSON.stringify(value))

/** Stores the user in the shell, and then resolves with the stored record. */
async function saveUserInfoToNative(user: LoginInfo): Promise<LoginInfo> {
  const value = { ...user, id: user.identityId ?? '', registryGatewayUrl: settings.registryUrl }
  await askShell('setStorage', { key, value })
  return value
}

export const nativeUserHelper = {
  /** Resolves with the shell's response to "userInfo", as text. */
  getLocalUserInfo: () => new Promise<string | undefined>(VARovaru.getUserInfoFromNative),
  saveUserInfoToNative,
  toolGetUserInfoFromNative: () =>
    askShell('getStorage', { key }).then((answer) => withoutNullFields(readJsonRecord<LoginInfo>(answer))),
  clearLocalUserInfo: () => askShell('clearStorage', { key }),
  getCurrentMobileContacts: () =>
    askShell('getContacts', {}).then((answer) => withoutNullFields(readJsonList(answer))),

  /** Stores the user in the shell, and then opens the shell's home page, which reads that user. */
  async loginIntoRootEnter(user?: LoginInfo) {
    const request = user === undefined ? {} : { item: await saveUserInfoToNative(user) }
    callNativeCustomKey('goRootEnter', request)
  },

  /** Writes one line to the shell's debug log. Never pass a password, a code or a token. */
  alertMsg: (value: unknown = {}) => VARovaru.openAlertFromNative({ type: 0, msg: JSON.stringify(value) }),
}

/**
 * Opens a page in a new web view. If the page belongs to another module, add the name of that module to
 * `query`, as `localKey`.
 * Never put secrets into `query`, because it becomes part of a URL. To pass a secret, keep it in memory and
 * open the page with the router instead.
 * `onClosed` receives the data that the new page returns when it closes. JSON text is parsed first.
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

/**
 * Closes the page and returns a result to the previous page. Unlike `closePage`, returns an empty object if
 * `result` is omitted, because the previous page always expects an object.
 */
export const goBackToNative = (result: BackResult = {}): void => closePage(result)
