import type { Paging } from '@/common/types/envelope'
import type { TimeCondition } from '@/quorixMobile/foundation/types/task'

export interface TargetLabel {
  labelId: string
  labelName: string
}

interface Named {
  identityName: string
}

/**
 * The filter conditions that `WorkTargetQuery` and `WorkTreeQuery` have in common. The lists of people
 * contain identity ids.
 */
interface WorkConditions extends Paging, TimeCondition {
  workTitle?: string
  menuId?: string
  menuIdList?: string[]
  leaderList?: string[]
  partyList?: string[]
  createdList?: string[]
}

export interface WorkTargetQuery extends WorkConditions {
  quickFilter: string
  parentWorkId?: string
  labelId?: string
  workCategory?: string
  finishedSpecificCondition?: string
  finishedStartTime?: string
  finishedEndTime?: string
  showChildren?: string
  itemStatusList?: string[]
}

export interface WorkTargetItem {
  workId: string
  workTitle: string
  workPath?: string
  businessId?: string
  menuId?: string
  nodeTypeName?: string
  planStartTime?: string
  planEndTime?: string
  leaderList?: Named[] | null
  workCategoryName?: string
  /** The JSON text of a list of {`name`, `value`}. */
  businessData?: string | null
  progress?: number
  itemStatus?: string
  itemStatusName?: string
  followFlag?: string
}

export interface WorkTreeQuery extends WorkConditions {
  creates?: string
  parts?: string
  leaders?: string
}
