import { readJsonRecord, withoutNullFields } from '@/common/json'
import { toastFailure } from '@/common/ui/toast'
import type { UntrustedDeviceAttach } from '../api/records'

/**
 * Reads the account from the JSON text in the page's query. The previous page has put the account there,
 * because the server has refused the sign-in from an untrusted device.
 */
export function readAccountOfUntrustedDevice(text: string): Required<UntrustedDeviceAttach> {
  const attach = withoutNullFields(readJsonRecord<UntrustedDeviceAttach>(text))
  return { userId: attach?.userId ?? '', mobile: attach?.mobile ?? '', email: attach?.email ?? '' }
}

/** Returns true if there is an account to which a code can be sent. Otherwise an error message is shown. */
export function checkAccount({ userId }: UntrustedDeviceAttach): boolean {
  if (!userId) toastFailure('登录信息已失效，请返回重新登录')
  return Boolean(userId)
}
