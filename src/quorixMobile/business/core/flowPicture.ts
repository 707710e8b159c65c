import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/** The menu's plain picture, or the picture with the way that a task has taken. */
export type FlowPicture = 'menu' | { taskId: string }

/** By data source and state: the key of the task whose progress is drawn, or "menu" for none. */
const pictures: Record<string, Record<string, 'menu' | 'taskId' | 'parentTaskId' | undefined> | undefined> = {
  '2': { '1': 'menu', '2': 'taskId', '3': 'menu', '4': 'taskId' },
  '3': { '1': 'parentTaskId', '3': 'parentTaskId' },
}

/** Nothing for a record that takes no part in a flow. */
export function flowPictureOf(record: BusinessRecord): FlowPicture | undefined {
  const source = pictures[record.dataSources ?? '']?.[record.businessStatus ?? '']
  if (!source || source === 'menu') return source
  const taskId = record[source]
  return taskId ? { taskId } : 'menu'
}
