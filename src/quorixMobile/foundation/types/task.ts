import type { Paging } from '@/common/types/envelope'

/** "0": to be claimed, "1": pending, "2": in progress, "3": done, "4": suspended. */
export type TaskStatusCode = '0' | '1' | '2' | '3' | '4'

export interface TaskMember {
  /** The id of this person's membership in the task, not of the person. */
  taskUserId?: string
  userId?: string
  identityId?: string
  /** May be missing if this person has left. */
  userName?: string
  userPhoto?: string
  userType?: string
  userTypeName?: string
}

export interface TaskLabel {
  labelId: string
  labelName: string
  /** The number of the colour, starting with 1. 0 means no colour. */
  labelAttr?: number | string
}

export interface TaskAttachment {
  /** "1" a picture, "2" another file. */
  attachType: '1' | '2'
  fileId: string
  fileName?: string
  fileType?: string
  fileSize?: number
}

export interface TaskActionItem {
  actionName: string
  /** The kind of action, for example "message". Despite its name, this is not a URL. */
  actionUrl: string
  actionH5LocalKey?: string
  actionH5LocalUrl?: string
  taskId?: string
}

export interface TaskInfo {
  taskId: string
  taskTitle: string
  taskDesc?: string
  /** "02": created by a flow or an approval, "03": an ordinary task. */
  taskType?: string
  taskTemplate?: string
  /** A `TaskStatusCode`. Servers may also send other codes. */
  taskStatus?: string
  taskStatusName?: string
  startTime?: string
  endTime?: string
  /** The working time in hours. */
  spendTime?: number | string
  concernedFlag?: string
  filedFlag?: string
  modifyFlag?: string
  /** The identity id of the person who has created the task. */
  identityId?: string
  createName?: string
  createDate?: string
  boardName?: string
  applicationName?: string
  taskDefineShortName?: string
  /**
   * The path of the target that the task belongs to. The server may send the text "null" instead of an empty
   * value.
   */
  targetAllPathName?: string
  taskUserList?: TaskMember[] | null
  taskLabelList?: TaskLabel[] | null
  taskAttachList?: TaskAttachment[] | null
  taskActionList?: TaskActionItem[] | null
  /** The tasks that were delegated from this task. */
  childrensTask?: TaskInfo[] | null
  reportCount?: number
  businessBriefData?: string
  linkArgsValue?: string
  hasReportRecord?: string
  sceneInstantId?: string
  /**
   * The next four fields are only set in lists of tasks: the creation time, and the names of the category,
   * the target and the linked menu.
   */
  createTime?: string
  businessTypeName?: string
  targetName?: string
  menuSubName?: string
}

/** The members of a task by role. The lists contain identity ids. */
export interface TaskRoles {
  executeIds: string[]
  trackIds: string[]
  reportIds: string[]
  approverIds: string[]
  forwardIds: string[]
}

export interface TaskCreateRequest extends TaskRoles {
  taskTitle: string
  taskDesc: string
  startTime: string
  endTime: string
  spendTime: string
  taskType: string
  sceneDefineId: string
  taskDefineId: string
  parentTaskId?: string
  taskStatus?: string
  boardId?: string
  listId?: string
  targetId?: string
}

/**
 * A period. `specificCondition` is the code of a preset. `startTime` and `endTime` only apply if this code is
 * "9999".
 */
export interface TimeCondition {
  specificCondition?: string
  startTime?: string
  endTime?: string
}

/** Selects the tasks of a record (`bizId`) or of a target (`targetId`). */
export interface TaskQuery extends TimeCondition {
  bizId?: string
  /** Used instead of `bizId` to load the tasks of several records. */
  bizIds?: string[]
  /** The menu that the records in `bizIds` belong to. */
  currentModuleId?: string
  targetId?: string
  containChilds?: string
  /** "01": tasks, "02": approval tasks. */
  taskQueryType?: '01' | '02'
  taskStatusList?: string[]
  /** The identity ids of the members to search for. */
  taskUserList?: string[]
  /**
   * The total number of tasks in the previous response. The lists of a target send this number back to the
   * server.
   */
  total?: number
}

export type TaskPageQuery = TaskQuery & Paging

export interface ChildTaskDefine {
  childrenName: string
  childrenSceneId: string
}

export interface TracePerson {
  userId?: string
  userName?: string
  applyTime?: string
}

/** One step of a task's flow. */
export interface TraceStep {
  flowNodeName: string
  startTime?: string
  endTime?: string
  runningState?: string
  /** The person who has acted in this step. */
  wqspIdentityMeta?: TracePerson | null
  /** The people who handle this step. */
  executeIdsList?: TracePerson[] | null
}

export interface ProgressTrackStep {
  progressName?: string
  progressDate?: string
  remark?: string
  /** "1": the step shows a button. `buttonData` is the JSON text of this button. */
  buttonFlag?: string
  buttonData?: string
  /** JSON text of a list of {`key`, `value`}. */
  showData?: string
}
