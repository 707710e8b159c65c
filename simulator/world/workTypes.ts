import type { TaskAttachment } from '@/quorixMobile/foundation/types/task'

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

/** An item of a tree of targets. */
export interface Target {
  itemId: string
  enterpriseId: string
  itemName: string
  /** "1": a node that only groups; "2": a target. */
  itemType: '1' | '2'
  itemStatus: WorkStatus
  /** In per cent. */
  itemSpeedProgress: number
  /** A root has none. */
  parentId?: string
  /** Its creator. Leaders and participants are identities too. */
  identityId: string
  leaderIds: string[]
  partyIds: string[]
  createDate: string
  itemPlanStartTime?: string
  itemPlanEndTime?: string
  itemFinishedTime?: string
  /** Markup. */
  describe?: string
  /** On a root: the record that the tree breaks down. */
  businessId?: string
  /** It stands in the list of targets, and not only in its tree. */
  isListed?: boolean
}

/** An entry of an item's log. */
export interface TargetChange {
  itemId: string
  /** Who made it. */
  identityId: string
  time: string
  /** What was done, as markup: "把进度改为 <b>40%</b>". */
  text: string
}

export interface StoredBinding {
  id: string
  /** The item that binds. */
  sourceItemId: string
  targetItemId: string
}
