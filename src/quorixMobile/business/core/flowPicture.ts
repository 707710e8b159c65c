import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/**
 * Which picture shows the flow of a record (its sequence of tasks). "menu" is the general picture for all
 * records of the menu. With a `taskId`, the picture also shows the steps that this task has already passed.
 */
export type FlowPictureSource = 'menu' | { taskId: string }

/**
 * Says which picture shows the flow of a record, by the record's `dataSources` and then its `businessStatus`.
 * "menu" is the general picture. Any other value is the name of the record's field that contains the task id.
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
