import { readJsonRecord } from '@/common/json'
import { toastFailure } from '@/common/ui/toast'
import { askShell } from '@/smallModules/nativeHelper'
import { key } from './storeOrClearUnionId'

/**
 * Returns true if the WeChat account in the page's URL is the one that `storeOrClearUnionId` has stored on
 * this phone. Otherwise shows an error message and returns false.
 * Call this function before you connect the WeChat account to the user's account. A link could contain a
 * stranger's WeChat account, and the stranger could then sign in as the user.
 */
export async function matchesStoredUnionIdOrToast(unionid: string | undefined): Promise<boolean> {
  const noted = readJsonRecord<{ unionid?: string }>(await askShell('getStorage', { key }))
  const isOwn = Boolean(unionid) && unionid === noted?.unionid
  if (!isOwn) toastFailure('未获取到微信账号信息，请重新使用微信登录')
  return isOwn
}
