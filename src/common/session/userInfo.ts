import { VARovaru } from '../bridge/VARovaru'
import { isRecord, readJsonRecord, withoutNullFields } from '../json'
import type { LoginInfo, NativeUserInfo, SafeAreaInfo } from '../types/user'

/**
 * Parses the shell's response to "userInfo". Returns undefined if the response is unreadable. The shell sends
 * the token in `token`, in `loginInfo.token`, or in both. The result always has it in `token`, and also in
 * `loginInfo` if there is one. If the shell has sent two different tokens, the one in `token` is used.
 */
export function readUserInfo(answer: unknown): NativeUserInfo | undefined {
  const info = withoutNullFields(readJsonRecord<NativeUserInfo>(answer))
  if (!info) return undefined
  const token = info.token || info.loginInfo?.token
  return { ...info, token, loginInfo: isRecord(info.loginInfo) ? { ...info.loginInfo, token } : null }
}

/**
 * Loads the signed-in user and the device data from the shell. Outside the native app, the promise never
 * resolves.
 */
export const askUserInfo = (): Promise<NativeUserInfo | undefined> =>
  new Promise<NativeUserInfo | undefined>((resolve) =>
    VARovaru.getUserInfoFromNative((answer) => resolve(readUserInfo(answer))),
  )

/** Returns the heights at the top and bottom of the screen that a page must leave free. */
export const safeAreaOf = (info: NativeUserInfo): SafeAreaInfo => ({
  headerHeight: info.navTopPadding,
  bottomHeight: info.navBottomPadding,
  disable: info.disable,
})

const differ = (one?: string, other?: string) => Boolean(one && other && one !== other)

/**
 * Returns whether two records belong to different people, or to the same person in two units. A person has a
 * separate token for each unit.
 */
export const isOtherIdentity = (one: LoginInfo, other: LoginInfo) =>
  differ(one.userId, other.userId) || differ(one.identityId || one.id, other.identityId || other.id)
