import type { TaskAttachment } from '@/quorixMobile/foundation/types/task'
import { CREATOR, TASK_ROLES } from '@/quorixMobile/foundation/work/taskRoles'
import { timeText } from './clock'
import { knownRows, newId, type Db } from './db'
import { memberNamed, nameOf } from './people'
import { tasks } from './seeds/tasks'
import { targetPathOf } from './targets'

/** Unclaimed, waiting, under way, done, suspended. Targets know all but the first. */
export type WorkStatus = '0' | '1' | '2' | '3' | '4'

export interface Membership {
  identityId: string
  /** "2" carries the task out, "3" tracks it, "4" gets copies, "5" approves, "6" forwards. */
  userType: string
}

export interface Task {
  taskId: string
  enterpriseId: string
  taskTitle: string
  taskStatus: WorkStatus
  /** "02": it belongs to a flow or an approval. */
  taskType?: string
  taskTemplate?: string
  taskDesc?: string
  /** Its creator, who is not among the `members`. */
  identityId: string
  members: Membership[]
  createDate: string
  startTime?: string
  endTime?: string
  /** In hours. */
  spendTime?: number | string
  /** The record or the target that it was made for. */
  businessId?: string
  targetId?: string
  /** The task that it was delegated from. */
  parentTaskId?: string
  /** The kind of work, of data/taskCategories.ts. */
  categoryId?: string
  boardName?: string
  filedFlag?: '1'
  /** Identities. */
  followerIds?: string[]
  /** The server has never set the follow flag of this one. */
  lacksFollowFlag?: true
  /** Of all users; each sees only their own. */
  labelIds?: string[]
  attachments?: TaskAttachment[]
  /** The reports that its page action offers. */
  reportCategoryId?: string
}

/** Newest first. */
export const tasksOf = (db: Db) => knownRows(db, db(tasks))

export const findTask = (db: Db, taskId: string | undefined) =>
  tasksOf(db).find((task) => task.taskId === taskId)

const inRoles = (userTypes: string) => (task: Pick<Task, 'members'>) =>
  task.members.filter(({ userType }) => userTypes.includes(userType)).map(({ identityId }) => identityId)

/** Identities: who carries a task out or approves it, and who only takes part. */
export const leadersOf = inRoles('25')
export const partiesOf = inRoles('346')

export const isMember = ({ members }: Task, identityId: string) =>
  members.some((member) => member.identityId === identityId)

export const membersAs = (userType: string, identityIds: string[] = []): Membership[] =>
  identityIds.map((identityId) => ({ identityId, userType }))

/** Nobody is listed twice in one role. */
export function addMembers(task: Task, members: Membership[]): void {
  for (const { identityId, userType } of members)
    if (!task.members.some((member) => member.identityId === identityId && member.userType === userType))
      task.members.push({ identityId, userType })
}

type NewTask = Pick<Task, 'enterpriseId' | 'taskTitle' | 'identityId'> & Partial<Task>

export function addTask(db: Db, details: NewTask): Task {
  const task: Task = {
    taskId: newId(db, 'task'),
    taskStatus: '1',
    members: membersAs('2', [details.identityId]),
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

const roleNames = new Map([
  [CREATOR, '创建人'],
  ...TASK_ROLES.map(({ value, name }) => [value, name] as const),
])

/** The members as they travel, the creator first. `taskUserId` is the id of the membership. */
export const memberAnswers = (db: Db, { taskId, identityId: creatorId, members }: Task) =>
  [{ identityId: creatorId, userType: CREATOR }, ...members].map(({ identityId, userType }) => ({
    ...memberNamed(db, identityId),
    taskUserId: `${taskId}~${userType}~${identityId}`,
    userType,
    userTypeName: roleNames.get(userType),
  }))

/** The task as it travels in a list. */
export function taskAnswer(db: Db, task: Task) {
  const { taskId, taskTitle, taskStatus, taskType, identityId, createDate, startTime, endTime } = task
  return {
    ...{ taskId, taskTitle, taskStatus, taskType, identityId, createDate, startTime, endTime },
    businessId: task.businessId,
    targetId: task.targetId,
    targetAllPathName: targetPathOf(db, task.targetId),
    createName: nameOf(db, identityId),
    taskUserList: memberAnswers(db, task),
  }
}
