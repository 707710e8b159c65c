import { isRecord, readJsonRecord, withoutUnset } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { LoginInfo, NativeUserInfo } from '@/common/types/user'

/**
 * Returns the user from the shell's response to "userInfo". The response contains two tokens: one inside the
 * user's record, and one next to that record. The token inside the record has priority. The other one may
 * still belong to the previous user, because it does not change when a sign-in screen saves an account for
 * the next page.
 */
export function userOfShell(answer: string | undefined): LoginInfo | undefined {
  const info = withoutUnset(readJsonRecord<NativeUserInfo>(answer))
  if (!info?.loginInfo || !isRecord(info.loginInfo)) return undefined
  const user: LoginInfo = info.loginInfo
  // Some versions of the shell store the phone number as a number.
  return { ...user, ...(user.mobile && { mobile: asText(user.mobile) }), token: user.token || info.token }
}
