import { sampleTime } from '../world/clock'
import type { SampleRecord } from './menus/sampleMenu'

const comment = (number: number, daysAgo: number, loginName: string, text: string): SampleRecord => ({
  id: `task-comment-${number}`,
  parentTaskId: 'task-fair',
  identityId: `identity-${loginName}`,
  createDate: sampleTime(-daysAgo, '15:25'),
  values: { textarea_content: text },
})

/** What colleagues have written about the task "task-fair", the preparation of a trade fair. */
export const taskComments = () => [
  comment(2, 1, 'zhangmin', '预算控制得不错，<b>酒店</b>请尽快订，展会期间房价会涨。'),
  comment(1, 3, 'chenjie', '演示脚本建议先彩排一次。'),
]
