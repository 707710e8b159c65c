// The routes that the approval pages use to open each other.
import { address, withQuery } from '@/common/http/address'
import type { ApprovalListRow } from '@/quorixMobile/foundation/types/approval'
import type { ListType } from './lists/listKinds'

export const APPROVAL_HOME = '/approval/index/haveToken'
export const APPLICATION_HOME = '/application/mobile/haveToken'

export const listAddress = (type: ListType): string => `/${type}/haveToken`
export const searchAddress = (type: ListType): string => `/approvalsearch/haveToken/${type}`

/**
 * Returns the address of the page on which the user continues a saved approval request. A request from the
 * search results always opens in the start form, because only the start form can return to the search
 * results.
 */
export function draftAddress(row: ApprovalListRow, searchedList?: ListType): string {
  const { menuId, businessId } = row
  if (menuId && !searchedList) return withQuery('/formrouter/mobile/haveToken', { menuId, businessId })
  const startForm = address`/formupdate/haveToken/${row.approvalDefinitionId}/${row.executionId}`
  return searchedList ? `${startForm}/search/${searchedList}` : startForm
}

/**
 * Returns true if both addresses show the same page. For the two home pages, only the beginning is compared,
 * because the native app opens them with a longer address than our own pages do.
 */
export function showsSamePage(visited: string, destination: string): boolean {
  const isHome = destination === APPROVAL_HOME || destination === APPLICATION_HOME
  return isHome ? visited.startsWith(destination.replace('haveToken', '')) : visited === destination
}
