import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/**
 * "menu": the general picture of the menu's flow. With a `taskId`: a picture that also shows which way this
 * task has taken.
 */
export type FlowPictureSource = 'menu' | { taskId: string }

/**
 * By `dataSources` and `businessStatus` of a record: the field with the id of the task whose progress is
 * shown, or "menu" for a picture without progress.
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
