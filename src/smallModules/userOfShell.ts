import { isRecord, readJsonRecord, withoutUnset } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { LoginInfo, NativeUserInfo } from '@/common/types/user'

/**
 * Returns the user from the shell's response to "userInfo". The response contains two tokens. The first is
 * inside the user's record. It is used if it exists. The second is next to the record. It may be outdated:
 * when a sign-in screen stores a new user, only the record changes.
 */
export function userOfShell(answer: string | undefined): LoginInfo | undefined {
  const info = withoutUnset(readJsonRecord<NativeUserInfo>(answer))
  if (!info?.loginInfo || !isRecord(info.loginInfo)) return undefined
  const user: LoginInfo = info.loginInfo
  // Some versions of the shell store the phone number as a number.
  return { ...user, ...(user.mobile && { mobile: asText(user.mobile) }), token: user.token || info.token }
}
