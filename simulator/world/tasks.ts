import { timeText } from './clock'
import { knownRows, newId, type Db } from './db'
import { memberNamed, nameOf } from './people'
import { tasks } from './seeds/tasks'
import { targetPathOf } from './targets'

/** Unclaimed, waiting, under way, done, suspended. Targets know all but the first. */
export type WorkStatus = '0' | '1' | '2' | '3' | '4'

export interface Task {
  taskId: string
  enterpriseId: string
  taskTitle: string
  taskStatus: WorkStatus
  /** "02": it belongs to a flow or an approval. */
  taskType?: string
  /** Its creator. Leaders and participants are identities too. */
  identityId: string
  leaderIds: string[]
  partyIds: string[]
  createDate: string
  startTime?: string
  endTime?: string
  /** The record or the target that it was made for. */
  businessId?: string
  targetId?: string
}

/** Newest first. */
export const tasksOf = (db: Db) => knownRows(db, db(tasks))

export const findTask = (db: Db, taskId: string | undefined) =>
  tasksOf(db).find((task) => task.taskId === taskId)

type NewTask = Pick<Task, 'enterpriseId' | 'taskTitle' | 'identityId'> & Partial<Task>

export function addTask(db: Db, details: NewTask): Task {
  const task: Task = {
    taskId: newId(db, 'task'),
    taskStatus: '1',
    leaderIds: [details.identityId],
    partyIds: [],
    createDate: timeText(),
    ...details,
  }
  db(tasks).unshift(task)
  return task
}

export function removeTask(db: Db, taskId: string | undefined): void {
  const kept = db(tasks).filter((task) => task.taskId !== taskId)
  db(tasks).splice(0, Infinity, ...kept)
}

/** The task as it travels. */
export function taskAnswer(db: Db, { leaderIds, partyIds, ...task }: Task) {
  const members = (ids: string[], userTypeName: string) =>
    ids.map((id) => ({ ...memberNamed(db, id), userTypeName }))
  return {
    ...task,
    targetAllPathName: targetPathOf(db, task.targetId),
    createName: nameOf(db, task.identityId),
    taskUserList: [...members(leaderIds, '负责人'), ...members(partyIds, '参与人')],
  }
}
