import type { WorkStatus } from './workTypes'

/** The displayed names of the statuses that tasks and targets can have. */
export const STATUS_NAMES: Record<WorkStatus, string> = {
  0: '待领取',
  1: '待处理',
  2: '进行中',
  3: '已完成',
  4: '挂起中',
}
