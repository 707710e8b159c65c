import { source } from '../design'
import type { StyleSample } from '../samples'
import { pagedSourceOptions, listTitleOptions, listCard, dataFieldSource } from '../sourceLists'

const signUp = `
  const taken = this.models.mine.data.total || 0
  const tips = { loadingText: '正在报名', success: '报名成功', error: '报名失败' }
  this.callSendRequest('signUp', { activityId: 'activity-' + (taken + 1) }, tips, 'mine')`

export default {
  name: '数据源',
  about:
    'A failed, an empty and a slow source beside working ones. 报名 is an action, 导出 a file (none until you have signed up). ' +
    'The script of 订餐 and the first style rule are broken; the blue edge comes from the rule after it.',
  order: 80,
  definition: {
    list: [
      listCard('coming', listTitleOptions('近期活动', '报名', 'signUp'), { customClass: 'marked' }),
      listCard('canteen', listTitleOptions('今日菜单', '订餐', 'order')),
      listCard('mine', listTitleOptions('我的报名', '导出', 'export')),
      listCard('review', listTitleOptions('活动预告')),
      listCard(
        'points',
        {
          ...listTitleOptions('附近的服务点'),
          fieldB: { type: '1', model: ['title', 'distance'], join: ' · ' },
          fieldD: undefined,
        },
        { marginBottom: 12 },
      ),
    ],
    config: {
      dataSource: [
        dataFieldSource('coming', 'activities', {
          ...pagedSourceOptions(2),
          timedRefresh: true,
          intervalTime: '60',
        }),
        dataFieldSource('canteen', 'down/canteen'),
        dataFieldSource('mine', 'signUps'),
        dataFieldSource('review', 'slow/review'),
        source('signUp', '/portal/auth/signUp', { method: 'POST', auto: false }),
        source('export', '/portal/auth/export', { method: 'GETD', auto: false }),
        dataFieldSource('points', 'servicePoints', { locationFlag: true }),
      ],
      eventScript: [
        { key: 'order', func: 'this.display(' },
        { key: 'signUp', func: signUp },
        { key: 'export', func: "this.callSendRequest('export', {}, { error: '导出失败' })" },
      ],
      styleSheets: '.marked >> {{ color: red }}\n.marked { border-left: 3px solid #007aff }',
    },
  },
} satisfies StyleSample
