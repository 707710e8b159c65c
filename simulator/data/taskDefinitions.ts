import type { ChildTaskDefine } from '@/quorixMobile/foundation/types/task'

interface TaskDefinition {
  taskDefineId: string
  /** The id of the flow: the series of steps that a task goes through. */
  sceneId: string
  children: ChildTaskDefine[]
}

/** The definition of a task that belongs to no record. */
export const PLAIN_TASK = { sceneDefineId: 'scene-plain', taskDefineId: 'define-plain' }

/** The category of the reports that users can write about a new task. */
export const NEW_TASK_REPORTS = 'category-sales'

const childScenes = [
  { childrenName: '上门拜访', childrenSceneId: 'scene-visit' },
  { childrenName: '售后回访', childrenSceneId: 'scene-follow-up' },
]

/** The definitions of tasks that belong to a record, by the id of the record's menu. */
export const taskDefinitions: Record<string, TaskDefinition | undefined> = {
  'menu-customer': { taskDefineId: 'define-customer', sceneId: 'scene-customer', children: childScenes },
  'menu-seal': { taskDefineId: 'define-seal', sceneId: 'scene-seal', children: [] },
}

/**
 * The first task of each flow. The key is the id of the flow, and the value is the id of the task's
 * definition. (A flow is the series of steps that a task goes through.)
 */
export const startTasks = new Map([
  [PLAIN_TASK.sceneDefineId, PLAIN_TASK.taskDefineId],
  ...Object.values(taskDefinitions).flatMap((one) => (one ? [[one.sceneId, one.taskDefineId] as const] : [])),
  ...childScenes.map(({ childrenSceneId: id }) => [id, id.replace('scene', 'define')] as const),
])
