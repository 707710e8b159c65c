import type { LoginInfo } from '@/common/types/user'
import { toastSuccess } from '@/common/ui/toast'
import { changeShellRecord } from '@/smallModules/changeShellRecord'
import { goBackToNative } from '@/smallModules/nativeHelper'

/**
 * Ends a change of what the user signs in with, which is also what the sign-in page offers from now on. The page stays
 * until the shell holds the new value.
 */
export async function finishChange(
  field: keyof Pick<LoginInfo, 'mobile' | 'email' | 'loginName'>,
  value: string,
  successText: string,
) {
  toastSuccess(successText)
  await changeShellRecord({ [field]: value, loginAccount: value })
  goBackToNative({ data: '1' })
}
