/** The statuses that the user can choose for a target or a task. The server may also send other codes. */
export const TARGET_STATUSES = Object.entries({
  1: '待处理',
  2: '进行中',
  3: '已完成',
  4: '挂起中',
}).map(([value, name]) => ({ value, name, label: name, businessStatus: value }))

/** Converts a progress, as stored or typed, to a whole number from 0 to 100. */
export const wholePercent = (progress: number | string | undefined): number =>
  Math.min(Math.max(Math.round(Number(progress)) || 0, 0), 100)
