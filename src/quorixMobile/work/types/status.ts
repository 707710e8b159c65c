import type { StatusOption } from '@/quorixMobile/foundation/types/menu'

/** The initial values for the sheet that changes the status of a task or of a target item. */
export interface WorkStatusParams {
  type: 'task' | 'target'
  workId: string
  status?: string
  /** The progress in per cent, or -1 if there is none. */
  process: number
  statusList: StatusOption[]
}
