import { isGatewayFault, Refusal, type TransportFailure } from './failure'
import { reloadOpenPages } from './lostResponses'
import type { HttpRequest } from './transport'

/**
 * Call this when a request has failed. If it was a change that the server may have made nevertheless, the open pages are
 * reloaded, because they may show an old state.
 */
export function reloadIfMayBeDone(
  { again }: Pick<HttpRequest, 'again'>,
  failure: Refusal | TransportFailure,
): void {
  const isRefused = failure instanceof Refusal || (failure.fault === 'status' && !isGatewayFault(failure))
  // The server refuses some changes only because an earlier attempt has worked.
  const mayBeDone = isRefused ? again === 'refused' : again !== undefined && failure.isSent
  if (mayBeDone) reloadOpenPages()
}
