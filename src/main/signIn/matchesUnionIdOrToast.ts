import { readJsonRecord } from '@/common/json'
import { toastFailure } from '@/common/ui/toast'
import { askShell } from '@/smallModules/nativeHelper'
import { key } from './storeUnionId'

/**
 * Checks the WeChat account in the page's URL before it is connected to the user's account. Returns true if
 * it is the account that `storeUnionId` has stored on this phone. Otherwise shows an error message and
 * returns false. Without this check, a link could contain a stranger's WeChat account, and the stranger could
 * then sign in as the user.
 */
export async function matchesUnionIdOrToast(unionid: string | undefined): Promise<boolean> {
  const noted = readJsonRecord<{ unionid?: string }>(await askShell('getStorage', { key }))
  const isOwn = Boolean(unionid) && unionid === noted?.unionid
  if (!isOwn) toastFailure('未获取到微信账号信息，请重新使用微信登录')
  return isOwn
}
