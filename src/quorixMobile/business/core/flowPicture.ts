import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/**
 * "menu" means the general picture of the menu's flow. With a `taskId`, the picture also shows the steps that
 * this task has already passed.
 */
export type FlowPictureSource = 'menu' | { taskId: string }

/**
 * Says which picture shows the flow of a record, by its `dataSources` and `businessStatus`. "menu" is the
 * general picture without progress. The other values name the field that contains the id of the task whose
 * progress is shown.
 */
const pictures: Record<string, Record<string, 'menu' | 'taskId' | 'parentTaskId' | undefined> | undefined> = {
  '2': { '1': 'menu', '2': 'taskId', '3': 'menu', '4': 'taskId' },
  '3': { '1': 'parentTaskId', '3': 'parentTaskId' },
}

/**
 * Returns which picture shows the flow of a record. Returns undefined if there is none, for example because
 * the record is not part of a flow.
 */
export function flowPictureSourceOf(record: BusinessRecord): FlowPictureSource | undefined {
  const source = pictures[record.dataSources ?? '']?.[record.businessStatus ?? '']
  if (!source || source === 'menu') return source
  const taskId = record[source]
  return taskId ? { taskId } : 'menu'
}
