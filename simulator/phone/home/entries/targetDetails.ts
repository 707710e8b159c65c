import { EMPTY_TARGET, FULL_TARGET, PICTURE_TARGET } from '../../../world/seeds/goals'
import type { LauncherGroup } from '../launcher'

export const targetPathById = (itemId: string): string =>
  `/quorixMobile/messageDialog/targetDetails/${itemId}/:token`

export function targetDetailPath(workId: string, title: string): string {
  const businessId = workId.replace('goal', 'annual')
  const params = { workId, title, businessId, menuId: 'menu-annual', workPath: title }
  const query = encodeURIComponent(JSON.stringify(params))
  return `/quorixMobile/workmanager/worktarget/targetDetail?params=${query}`
}

export default {
  title: '目标详情',
  subject: 'work',
  order: 7,
  entries: [
    { name: '节点详情', icon: 'cluster-o', path: targetPathById(FULL_TARGET) },
    { name: '空白节点', icon: 'circle', path: targetPathById(EMPTY_TARGET) },
    { name: '图片描述', icon: 'photo-o', path: targetPathById(PICTURE_TARGET) },
    { name: '目标详情', icon: 'aim', path: targetDetailPath(FULL_TARGET, '全年新签合同额 3000 万元') },
    {
      name: '缺少参数',
      icon: 'question-o',
      path: '/quorixMobile/workmanager/worktarget/targetDetail?params=%7B',
    },
    {
      name: '目标信息',
      icon: 'description-o',
      path: `/quorixMobile/messageDialog/targetTaskDetails/${FULL_TARGET}/:token`,
      hasNativeBar: true,
    },
  ],
} satisfies LauncherGroup
