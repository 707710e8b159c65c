// Rules for the start form, on which users request an approval: what the form shows, and which page opens
// when the user leaves it. Both depend on the address of the page.
import { APPROVAL_HOME, listAddress, searchAddress } from '../addresses'
import { listTypeOf } from '../lists/listKinds'

export interface StartParams {
  // These three are only set for a new approval request.
  approvalDefinitionId?: string
  formShareId?: string
  taskId?: string
  // These four are only set for a saved approval request. `isSearch` and `type` are only set if the user has
  // opened the request from the search results.
  approvalDefineId?: string
  executionId?: string
  isSearch?: string
  type?: string
}

/**
 * Returns an id from the address, or undefined if the address contains none. Some callers have no id. They
 * write "null" instead, or leave a placeholder such as `@{formShareId}`.
 */
export const idUnlessPlaceholder = (segment: string | undefined): string | undefined =>
  segment && segment !== 'null' && !/^@\{.*\}$/.test(segment) ? segment : undefined

export const definitionIdOf = (params: StartParams): string =>
  params.approvalDefineId ?? params.approvalDefinitionId ?? ''

/**
 * Returns the route that opens when the user leaves the start form. Returns undefined if the native app has
 * opened the form in a separate web view. The page then closes this web view instead.
 */
export function exitRouteUnlessClosing(
  { executionId, isSearch, type }: StartParams,
  openType: unknown,
): string | undefined {
  if (executionId) return isSearch ? searchAddress(listTypeOf(type)) : listAddress('listmy')
  return openType === 'bridge' ? undefined : APPROVAL_HOME
}
