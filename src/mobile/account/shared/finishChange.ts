import type { LoginInfo } from '@/common/types/user'
import { changeShellRecord } from '@/smallModules/changeShellRecord'
import { goBackToNative } from '@/smallModules/nativeHelper'

/** Ends a change of what the user signs in with. The page stays until the shell holds it, and its words can be read. */
export async function finishChange(
  field: keyof Pick<LoginInfo, 'mobile' | 'email' | 'loginName'>,
  value: string,
  successText: string,
) {
  await changeShellRecord({ [field]: value })
  goBackToNative({ data: '1' }, successText)
}
