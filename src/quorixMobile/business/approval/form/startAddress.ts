import { APPROVAL_HOME, listAddress, searchAddress } from '../addresses'
import { listTypeOf } from '../lists/listKinds'

/** The segments of the start form's address. Users request an approval on this form. */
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

/** Reads the address of the start form. `openType` is from the query of the address. */
export const readStartAddress = (params: StartParams, openType: unknown) => ({
  definitionId: params.approvalDefineId ?? params.approvalDefinitionId ?? '',
  /** The id of a saved approval request. Undefined for a new one. */
  executionId: params.executionId,
  /** The id of the values with which a new approval request is filled in. */
  shareId: idUnlessPlaceholder(params.formShareId),
  taskId: idUnlessPlaceholder(params.taskId),
  /**
   * The route that opens when the user leaves the form. Undefined if the native app has opened the form in a separate web
   * view. The page then closes this web view instead.
   */
  exitRoute: exitRouteOf(params, openType),
})

export type StartAddress = ReturnType<typeof readStartAddress>

/**
 * Returns an id from the address, or undefined if the address contains none. Some callers have no id. They write "null"
 * instead, or leave a placeholder such as `@{formShareId}`.
 */
function idUnlessPlaceholder(segment: string | undefined): string | undefined {
  return segment && segment !== 'null' && !/^@\{.*\}$/.test(segment) ? segment : undefined
}

function exitRouteOf({ executionId, isSearch, type }: StartParams, openType: unknown): string | undefined {
  if (executionId) return isSearch ? searchAddress(listTypeOf(type)) : listAddress('listmy')
  return openType === 'bridge' ? undefined : APPROVAL_HOME
}
