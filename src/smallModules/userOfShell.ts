import { isRecord, readJsonRecord, withoutNullFields } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { LoginInfo, NativeUserInfo } from '@/common/types/user'

/**
 * Returns the user from the shell's response to "userInfo".
 * The response can contain two tokens: `loginInfo.token` and `token`. `loginInfo.token` is used if it exists,
 * because `token` may be outdated. When a sign-in screen stores a new user, only `loginInfo` changes.
 */
export function userOfShell(answer: string | undefined): LoginInfo | undefined {
  const info = withoutNullFields(readJsonRecord<NativeUserInfo>(answer))
  if (!info?.loginInfo || !isRecord(info.loginInfo)) return undefined
  const user: LoginInfo = info.loginInfo
  // Some versions of the shell store the phone number as a number.
  return { ...user, ...(user.mobile && { mobile: asText(user.mobile) }), token: user.token || info.token }
}
