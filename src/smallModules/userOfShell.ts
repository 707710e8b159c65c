import { isRecord, readJsonRecord, withoutUnset } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { LoginInfo, NativeUserInfo } from '@/common/types/user'

/**
 * Returns the user from the shell's response to "userInfo". The token in the user's record has priority over
 * the token next to that record. When a sign-in screen saves an account for the next page, the other token
 * still belongs to the previous user.
 */
export function userOfShell(answer: string | undefined): LoginInfo | undefined {
  const info = withoutUnset(readJsonRecord<NativeUserInfo>(answer))
  if (!info?.loginInfo || !isRecord(info.loginInfo)) return undefined
  const user: LoginInfo = info.loginInfo
  // Some versions of the shell store the phone number as a number.
  return { ...user, ...(user.mobile && { mobile: asText(user.mobile) }), token: user.token || info.token }
}
