// Reads the address of the start form: which application the form shows, and which page opens when the user
// leaves it.
import { APPROVAL_HOME, listAddress, searchAddress } from '../addresses'
import { listTypeOf } from '../lists/listKinds'

export interface StartParams {
  // For a new application.
  approvalDefinitionId?: string
  formShareId?: string
  taskId?: string
  // For a saved application. The last two are only set if it was opened from the search.
  approvalDefineId?: string
  executionId?: string
  isSearch?: string
  type?: string
}

/**
 * Returns an id from the address, or undefined if there is none. Callers that have no id write "null", or
 * leave a placeholder such as `@{formShareId}` in the address.
 */
export const givenId = (segment: string | undefined) =>
  segment && segment !== 'null' && !/^@\{.*\}$/.test(segment) ? segment : undefined

export const definitionIdOf = (params: StartParams) =>
  params.approvalDefineId ?? params.approvalDefinitionId ?? ''

/**
 * Returns the route that opens when the user leaves the start form. Returns undefined if the form has its own
 * web view, which is closed instead.
 */
export function exitRoute(
  { executionId, isSearch, type }: StartParams,
  openType: unknown,
): string | undefined {
  if (executionId) return isSearch ? searchAddress(listTypeOf(type)) : listAddress('listmy')
  return openType === 'bridge' ? undefined : APPROVAL_HOME
}
