import { HOSTILE_TARGET } from '../../../world/seeds/goals'
import type { LauncherGroup } from '../launcher'
import { targetPathById, targetDetailPath } from './targetDetails'

// Records, texts and diagrams that contain scripts, as an attacker could save them. None of these scripts may
// run.
export default {
  title: '夹带的脚本',
  subject: 'parts',
  order: 9,
  entries: [
    { name: '恶意节点', icon: 'shield-o', path: targetPathById(HOSTILE_TARGET) },
    { name: '恶意内容', icon: 'shield-o', path: targetDetailPath(HOSTILE_TARGET, '清理历史客户资料') },
    {
      name: '含脚本的备忘',
      icon: 'notes-o',
      path: '/memorandum/showDetails/sch/memo-hostile/0/%20/1/1/:token',
    },
    {
      name: '含脚本的申请',
      icon: 'passed',
      path: '/quorixMobile/formdetail/execution-hostile/haveToken',
      hasNativeBar: true,
      signedInAs: 'identity-wangfang',
    },
    {
      name: '外来图文',
      icon: 'photo-o',
      path: '/quorixMobile/nativeload/businessdetails/bulletin/bulletin-2',
    },
    {
      name: '不可信的视图',
      icon: 'cluster-o',
      path: '/quorixMobile/businesssViewData/mobile/customer/customer-1/scene-hostile-2',
      differs: { unanswered: 'It frames the page of a stranger, whom nobody plays.' },
    },
  ],
} satisfies LauncherGroup
