import { VARovaru } from '../bridge/VARovaru'
import { isRecord, readJsonRecord, withoutUnset } from '../json'
import type { LoginInfo, NativeUserInfo, SafeAreaInfo } from '../types/user'

/**
 * Reads the shell's answer to "userInfo"; nothing when it is unreadable. Afterwards `token` and the token of
 * `loginInfo` agree: the top-level one when it is set, else that of `loginInfo`.
 */
export function readUserInfo(answer: unknown): NativeUserInfo | undefined {
  const info = withoutUnset(readJsonRecord<NativeUserInfo>(answer))
  if (!info) return undefined
  const token = info.token || info.loginInfo?.token
  return { ...info, token, loginInfo: isRecord(info.loginInfo) ? { ...info.loginInfo, token } : null }
}

/** Asks the shell who is signed in. Outside the shell no answer ever comes. */
export const askUserInfo = () =>
  new Promise<NativeUserInfo | undefined>((resolve) =>
    VARovaru.getUserInfoFromNative((answer) => resolve(readUserInfo(answer))),
  )

export const safeAreaOf = (info: NativeUserInfo): SafeAreaInfo => ({
  headerHeight: info.navTopPadding,
  bottomHeight: info.navBottomPadding,
  disable: info.disable,
})

const differ = (one?: string, other?: string) => Boolean(one && other && one !== other)

/** Whether the records name different people, or one person in two units, who have a token for each. */
export const isOtherIdentity = (one: LoginInfo, other: LoginInfo) =>
  differ(one.userId, other.userId) || differ(one.identityId || one.id, other.identityId || other.id)
