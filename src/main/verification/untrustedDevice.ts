import { readJsonRecord, withoutUnset } from '@/common/json'
import { toastFailure } from '@/common/ui/toast'
import type { UntrustedDeviceAttach } from '../api/records'

/** The account whose sign-in was refused, from the JSON text that a route carries. */
export function readUntrustedDevice(text: string): Required<UntrustedDeviceAttach> {
  const attach = withoutUnset(readJsonRecord<UntrustedDeviceAttach>(text))
  return { userId: attach?.userId ?? '', mobile: attach?.mobile ?? '', email: attach?.email ?? '' }
}

/** Whether there is an account to send a code to; if not, the user is told. */
export function checkAccount({ userId }: UntrustedDeviceAttach): boolean {
  if (!userId) toastFailure('登录信息已失效，请返回重新登录')
  return Boolean(userId)
}
