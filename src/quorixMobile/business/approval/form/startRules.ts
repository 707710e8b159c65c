// What the start form's address says: which application it holds, and where it leaves to.
import { APPROVAL_HOME, listAddress, searchAddress } from '../addresses'
import { listTypeOf } from '../lists/listKinds'

export interface StartParams {
  // A new application
  approvalDefinitionId?: string
  formShareId?: string
  taskId?: string
  // A saved one
  approvalDefineId?: string
  executionId?: string
  isSearch?: string
  type?: string
}

/** Openers fill a segment for which they have no id with "null", or leave its placeholder. */
export const givenId = (segment: string | undefined) =>
  segment && segment !== 'null' && !/^@\{.*\}$/.test(segment) ? segment : undefined

export const definitionIdOf = (params: StartParams) =>
  params.approvalDefineId ?? params.approvalDefinitionId ?? ''

/** The route to leave for; nothing when the form has a web view of its own, which closes. */
export function exitRoute(
  { executionId, isSearch, type }: StartParams,
  openType: unknown,
): string | undefined {
  if (executionId) return isSearch ? searchAddress(listTypeOf(type)) : listAddress('listmy')
  return openType === 'bridge' ? undefined : APPROVAL_HOME
}
