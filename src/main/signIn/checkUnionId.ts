import { readJsonRecord } from '@/common/json'
import { toastFailure } from '@/common/ui/toast'
import { askShell } from '@/smallModules/nativeHelper'
import { key } from './noteUnionId'

/**
 * Whether the WeChat account in a page's address may be bound: only the noted one, since a link can name a
 * stranger's, who could then sign in as the user. If not, the user is told.
 */
export async function checkUnionId(unionid: string | undefined): Promise<boolean> {
  const noted = readJsonRecord<{ unionid?: string }>(await askShell('getStorage', { key }))
  const isOwn = Boolean(unionid) && unionid === noted?.unionid
  if (!isOwn) toastFailure('未获取到微信账号信息，请重新使用微信登录')
  return isOwn
}
