import { readJsonRecord } from '@/common/json'
import { toastFailure } from '@/common/ui/toast'
import { askShell } from '@/smallModules/nativeHelper'
import { key } from './storeUnionId'

/**
 * Returns whether the WeChat account in the address of the page may be connected to the user. It must be the
 * account that `storeUnionId` has stored on this phone. Otherwise a link could contain the WeChat account of
 * a stranger, who could then sign in as the user. If the account is not allowed, an error message is shown.
 */
export async function matchesStoredUnionId(unionid: string | undefined): Promise<boolean> {
  const noted = readJsonRecord<{ unionid?: string }>(await askShell('getStorage', { key }))
  const isOwn = Boolean(unionid) && unionid === noted?.unionid
  if (!isOwn) toastFailure('未获取到微信账号信息，请重新使用微信登录')
  return isOwn
}
