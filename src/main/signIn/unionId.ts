import { toastFailure } from '@/common/ui/toast'
import { readStored, replaceStored } from '@/common/use/changeStored'

const KEY = 'wechatToBind'

/** Remembers, across web views, the WeChat account with which somebody has just signed in on this phone. */
export const noteUnionId = (unionid: string) => replaceStored(KEY, [unionid])

/** Once somebody is signed in, there is nothing left to bind. */
export const forgetUnionId = () => replaceStored(KEY, [])

/**
 * Whether the WeChat account in a page's address may be bound: only the noted one, since a link can name a
 * stranger's, who could then sign in as the user. If not, the user is told.
 */
export async function checkUnionId(unionid: string | undefined): Promise<boolean> {
  const [noted] = await readStored<string>(KEY).catch(() => [])
  const isOwn = Boolean(unionid) && unionid === noted
  if (!isOwn) toastFailure('未获取到微信账号信息，请重新使用微信登录')
  return isOwn
}
