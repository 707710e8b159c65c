import type { Moment } from '@/common/time/moment'
import type { SelectedUser } from '@/common/types/people'
import type { TaskCreateRequest } from '@/quorixMobile/foundation/types/task'
import { byRole, TASK_ROLES } from '@/quorixMobile/foundation/work/taskRoles'

const QUERY_KEYS = [
  'taskTitle',
  'workId',
  'workPath',
  'businessId',
  'instantRoute',
  'childrenSceneId',
  'createType',
  'parentTaskId',
  'taskStatus',
  'boardId',
  'listId',
] as const

/** How the page was opened; what is missing is empty. */
export type CreateQuery = Record<(typeof QUERY_KEYS)[number], string>

export const readCreateQuery = (query: Record<string, unknown>) =>
  Object.fromEntries(
    QUERY_KEYS.map((key) => [key, typeof query[key] === 'string' ? query[key] : '']),
  ) as CreateQuery

/** A task on a record that must be approved. */
const APPROVAL = '3'

/** As in the detail, except for a word: at first those who will get copies have nothing to report. */
export const CREATION_ROLES = TASK_ROLES.map(({ value, name }) => ({
  value,
  name: value === '4' ? '抄送人' : name,
}))

export const TITLE_LENGTH = 60

export interface TaskDraft {
  taskTitle: string
  taskDesc: string
  /** The item of the work collection that the task belongs to, and the path that is shown of it. */
  targetId: string
  path: string
  people: SelectedUser[]
  startTime: Moment
  endTime: Moment
  /** As typed. */
  spendTime: string
}

/** What the server says about tasks of this kind; for a record it may hold any further field. */
export type TaskCreateParams = Partial<TaskCreateRequest> & Record<string, unknown>

const isGiven = (value: unknown) =>
  Array.isArray(value) ? value.length > 0 : value !== undefined && value !== null && value !== ''

export const onlyGiven = <Fields extends object>(fields: Fields) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => isGiven(value))) as Partial<Fields>

const timeText = (time: Moment) => time.format('YYYY-MM-DD HH:mm:ss')

/** A parameter takes the place of the field of its name; an empty one wipes nothing that was typed. */
export function taskRequest(
  draft: TaskDraft,
  { parentTaskId, taskStatus, boardId, listId }: CreateQuery,
  params: TaskCreateParams,
): TaskCreateRequest {
  return {
    taskTitle: draft.taskTitle,
    taskDesc: draft.taskDesc,
    startTime: timeText(draft.startTime),
    endTime: timeText(draft.endTime),
    spendTime: draft.spendTime,
    ...byRole(draft.people),
    taskType: '03',
    sceneDefineId: '',
    taskDefineId: '',
    ...onlyGiven({ parentTaskId, taskStatus, boardId, listId, targetId: draft.targetId }),
    ...onlyGiven(params),
  }
}

export const isReversed = ({ startTime, endTime }: TaskDraft) => endTime.isBefore(startTime, 'second')

/** Why the server could not make this task; empty when it can. */
export function requestProblem(request: TaskCreateRequest, { createType }: CreateQuery): string {
  if (!request.taskDefineId) return '任务无法创建'
  return createType === APPROVAL && !request.approverIds.length ? '请选择审批人' : ''
}

export const peopleText = (people: SelectedUser[]) =>
  people.map(({ userName, roleName }) => `${userName}(${roleName ?? ''})`).join(',')
