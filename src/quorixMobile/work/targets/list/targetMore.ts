import { addEntry } from '../../actions/related'

/** What the panel behind a card's "更多" offers. */
export const MORE_GROUPS = [
  { groupName: '目标类', buttons: [{ buttonName: '查看详情', buttonType: 'detail' }] },
  {
    groupName: '部署',
    buttons: [
      { buttonName: '沟通', buttonType: 'message' },
      { buttonName: '+任务', buttonType: 'task' },
      { buttonName: '+通知', buttonType: 'notice' },
    ],
  },
  {
    groupName: '结果',
    buttons: [
      { buttonName: '+报告', buttonType: 'report' },
      { buttonName: '+总结', buttonType: 'summary' },
    ],
  },
  { groupName: '评论', buttons: [{ buttonName: '+评论', buttonType: 'evaluate' }] },
] as const

export type MoreButton = (typeof MORE_GROUPS)[number]['buttons'][number]['buttonType']

/** Nothing on the page shows what they add. */
export const ENTRIES = {
  notice: addEntry('notice'),
  report: addEntry('report'),
  summary: addEntry('summary'),
  evaluate: addEntry('comment'),
}
