import type { LoginInfo } from '@/common/types/user'
import { useShellLayout } from './layout/useShellLayout'
import { nativeUserHelper } from './nativeHelper'
import { useShellStore } from './store'

/** Every page takes the user from the shell's record, so what has changed of them or their unit is written there too. */
export async function changeShellRecord(change: Partial<LoginInfo>): Promise<void> {
  const user = await useShellLayout().successGetUserInfo()
  // Without a user, a record of these few fields would be stored as the signed-in one.
  if (!user.userId) return
  const changed = { ...user, ...change }
  await nativeUserHelper.saveUserInfoToNative(changed)
  useShellStore().setUserInfo(changed)
}
