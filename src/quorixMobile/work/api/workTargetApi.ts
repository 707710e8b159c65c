// Requests about targets: the target list, the work tree, recently used targets, labels, and following a
// target.
import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { TargetTreeItem } from '@/quorixMobile/foundation/types/target'
import type { TargetLabel, WorkTargetItem, WorkTargetQuery, WorkTreeQuery } from '../types/target'

const { get, post } = businessRequest

const WORK = '/target/auth/work'
const LABELS = '/target/auth/label'

interface Works {
  workIdList: string[]
}

const paging = ({ pageNum, pageSize }: Paging) => address`?pageNum=${pageNum}&pageSize=${pageSize}`

export const queryWorkTargetForPage = (query: WorkTargetQuery) =>
  post<Page<WorkTargetItem>>(`${WORK}/target/queryWorkTargetForPage${paging(query)}`, query)

const personalMark = (operation: string) => (workId: string) =>
  post(WORK + address`/personal/${operation}/${workId}`)

export const addWorkFollow = personalMark('addFollow')
export const cancelWorkFollow = personalMark('cancelFollow')
export const addWorkRecently = personalMark('addRecently')

/**
 * Hides works in the target list, but does not delete them. A hidden work appears again when there is news
 * about it.
 */
export const removeWork = (body: Works) => post(`${WORK}/remove`, body)

export const queryWorkTreeForPage = (query: WorkTreeQuery) =>
  post<Page<TargetTreeItem>>(`${WORK}/assemble/queryWorkTreeForPage${paging(query)}`, query)

/** Renames the label if an id is given. Otherwise creates a label and returns its id. */
export const saveTargetLabel = (body: { id?: string; labelName: string }) =>
  post<string>(`${LABELS}/save`, body, { creates: !body.id })

export const queryMyTargetLabelList = () => get<TargetLabel[] | null>(`${LABELS}/queryMyLabelList`)

export const deleteTargetLabel = (labelId: string) =>
  businessRequest({ method: 'DELETE', url: LABELS + address`/delete/${labelId}` })

// The spelling "realtion" is the server's.
export const batchAddTargetLabelRelation = (body: Works & { labelId: string }) =>
  post(`${LABELS}/realtion/batchAdd`, body)

export const batchDeleteTargetLabelRelation = (body: Works & { labelId: string }) =>
  post(`${LABELS}/realtion/batchDelete`, body)
