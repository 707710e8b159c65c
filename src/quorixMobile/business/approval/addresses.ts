// The routes by which the approval pages reach each other.
import { address, withQuery } from '@/common/http/address'
import type { ApprovalListRow } from '@/quorixMobile/foundation/types/approval'
import type { ListType } from './lists/listKinds'

export const APPROVAL_HOME = '/approval/index/haveToken'
export const APPLICATION_HOME = '/application/mobile/haveToken'

export const listAddress = (type: ListType) => `/${type}/haveToken`
export const searchAddress = (type: ListType) => `/approvalsearch/haveToken/${type}`

/** Where a saved application is edited. The search opens each in the start form, which then returns to it. */
export function draftAddress(row: ApprovalListRow, searchedList?: ListType): string {
  const { menuId, businessId } = row
  if (menuId && !searchedList) return withQuery('/formrouter/mobile/haveToken', { menuId, businessId })
  const startForm = address`/formupdate/haveToken/${row.approvalDefinitionId}/${row.executionId}`
  return searchedList ? `${startForm}/search/${searchedList}` : startForm
}

/** The shell opens a home by a longer address than the one that our pages return to. */
export function showsSamePage(visited: string, destination: string): boolean {
  const isHome = destination === APPROVAL_HOME || destination === APPLICATION_HOME
  return isHome ? visited.startsWith(destination.replace('haveToken', '')) : visited === destination
}
