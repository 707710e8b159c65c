import type { WorkStatus } from './workTypes'

/** What the status of a task or a target is called. */
export const STATUS_NAMES: Record<WorkStatus, string> = {
  0: '待领取',
  1: '待处理',
  2: '进行中',
  3: '已完成',
  4: '挂起中',
}
