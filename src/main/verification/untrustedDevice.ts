import { readJsonRecord, withoutUnset } from '@/common/json'
import { toastFailure } from '@/common/ui/toast'
import type { UntrustedDeviceAttach } from '../api/records'

/**
 * If the server refuses a sign-in because the device is not trusted, the next page gets the account as JSON
 * text in its query. This function reads the account from that text.
 */
export function readAccountOfUntrustedDevice(text: string): Required<UntrustedDeviceAttach> {
  const attach = withoutUnset(readJsonRecord<UntrustedDeviceAttach>(text))
  return { userId: attach?.userId ?? '', mobile: attach?.mobile ?? '', email: attach?.email ?? '' }
}

/** Returns true if there is an account to which a code can be sent. Otherwise an error message is shown. */
export function checkAccount({ userId }: UntrustedDeviceAttach): boolean {
  if (!userId) toastFailure('登录信息已失效，请返回重新登录')
  return Boolean(userId)
}
