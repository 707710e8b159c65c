import type { StatusOption } from '@/quorixMobile/foundation/types/menu'

/** What the status editor of a task or a target item starts from. */
export interface WorkStatusParams {
  type: 'task' | 'target'
  workId: string
  status?: string
  /** Per cent; -1: it has no progress. */
  process: number
  statusList: StatusOption[]
}
