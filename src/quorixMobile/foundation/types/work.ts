// The work collection and its targets.
import type { Paging } from '@/common/types/envelope'
import type { BusinessButton } from './button'
import type { RelatedMenu } from './menu'
import type { TimeCondition } from './task'

/** "1" waiting, "2" under way, "3" done, "4" suspended, "-1" another, "0" none. Servers send further codes too. */
export type WorkStatusCode = string

export interface WorkAssembleQuery extends Paging, TimeCondition {
  quickFilter: string
  parentWorkId?: string
  workTitle?: string
  labelId?: string
  leaderList?: string[]
  partyList?: string[]
  createdList?: string[]
  createdSpecificCondition?: string
  createdStartTime?: string
  createdEndTime?: string
  menuIdList?: string[]
  workCategoryList?: string[]
  workStatusList?: WorkStatusCode[]
  workCategory?: string
  menuId?: string
}

export interface WorkAssembleItem {
  /** For a task the task's id, for a target item the item's. */
  workId: string
  workTitle: string
  dataSourceType?: string
  dataSourceArgs?: string
  businessId?: string
  businessType?: string
  /** The JSON text of the item's key fields. */
  businessData?: string
  menuId?: string
  menuName?: string
  applicationId?: string
  instantRoute?: string
  subTargetCount?: number
  workPath?: string
  workStatus?: WorkStatusCode
  workStatusName?: string
  itemStatus?: WorkStatusCode
  /** Per cent; below 0 the item has no progress. */
  workProcess?: number
  topFlag?: string
  followFlag?: string
  identityId?: string
  identityName?: string
  createDate?: string
  lastOperateTime?: string
  workCategoryName?: string
}

export interface AssembleLabel {
  labelId: string
  labelName: string
}

/** What the business service offers for the record behind a collected item. */
export interface AssembleButtons {
  relationGroup?: { fastOperationList?: RelatedMenu[] | null } | null
  exchangeButtonList?: BusinessButton[] | null
  reportButtonList?: BusinessButton[] | null
  analysisButtonList?: BusinessButton[] | null
}

export interface TargetPerson {
  identityId: string
  identityName: string
  userId?: string
  userPhoto?: string
}

export interface TargetItemDetails {
  attr?: {
    itemId: string
    itemStatus?: string
    itemStatusName?: string
    itemSpeedProgress?: number | string
    itemPlanStartTime?: string
    itemPlanEndTime?: string
    itemFinishedTime?: string
  }
  base?: {
    itemId: string
    itemName: string
    /** "1" a node, "2" a target. */
    itemType?: string
    identityId?: string
    identityName?: string
    createDate?: string
    updateDate?: string
  }
  leaderList?: TargetPerson[]
  partyList?: TargetPerson[]
}
