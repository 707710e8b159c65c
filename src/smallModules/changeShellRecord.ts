import type { LoginInfo } from '@/common/types/user'
import { useModuleLayout } from './layout/useModuleLayout'
import { nativeUserHelper } from './nativeHelper'
import { useModuleStore } from './store'

/** Every page takes the user from the shell's record, so what has changed of them or their unit is written there too. */
export async function changeShellRecord(change: Partial<LoginInfo>): Promise<void> {
  const user = await useModuleLayout().successGetUserInfo()
  // Without a user, a record of these few fields would be stored as the signed-in one.
  if (!user.userId) return
  const changed = { ...user, ...change }
  await nativeUserHelper.saveUserInfoToNative(changed)
  useModuleStore().setUserInfo(changed)
}
