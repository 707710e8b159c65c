import {
  getCcApprovalList,
  getMyInitiateApprovalList,
  getProcessedApprovalList,
  getRuntimeApprovalList,
} from '@/quorixMobile/foundation/api/approvalListApi'

/** The four lists, in the order of the home. What their cards say is in `cardRules.ts`. */
export const LIST_KINDS = {
  listtodo: { title: '我的待办', request: getRuntimeApprovalList },
  listend: { title: '我的已办', request: getProcessedApprovalList },
  listmy: { title: '我发起的', request: getMyInitiateApprovalList },
  listcc: { title: '抄送我的', request: getCcApprovalList },
}

export type ListType = keyof typeof LIST_KINDS

/** The list that an address names. */
export const listTypeOf = (named = '') =>
  Object.keys(LIST_KINDS).includes(named) ? (named as ListType) : 'listmy'
