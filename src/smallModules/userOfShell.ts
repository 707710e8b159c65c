import { isRecord, readJsonRecord, withoutUnset } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { LoginInfo, NativeUserInfo } from '@/common/types/user'

/**
 * The user in the shell's answer to "userInfo". The record's own token comes first: a sign-in screen saves an
 * account for the next page while the token beside the record is still that of whoever was signed in before.
 */
export function userOfShell(answer: string | undefined): LoginInfo | undefined {
  const info = withoutUnset(readJsonRecord<NativeUserInfo>(answer))
  if (!info?.loginInfo || !isRecord(info.loginInfo)) return undefined
  const user: LoginInfo = info.loginInfo
  // Some shells keep the number as one.
  return { ...user, ...(user.mobile && { mobile: asText(user.mobile) }), token: user.token || info.token }
}
