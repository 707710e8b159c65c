// What the HTTP client does if a request has failed.
import { isFromBackground } from './backgroundReload'
import {
  isCancelled,
  isGatewayFault,
  mayHaveArrived,
  Refusal,
  silentFailure,
  type TransportFailure,
} from './failure'
import type { HttpPolicy } from './httpPolicy'
import { reloadOpenPages } from './lostResponses'
import type { HttpRequest } from './transport'

/**
 * Reloads the open pages if the failed request was a change that the server may have made nevertheless. The pages may then
 * show an old state.
 */
export function reloadIfMayBeDone({ again }: HttpRequest, failure: Refusal | TransportFailure): void {
  const isRefused = failure instanceof Refusal || (failure.fault === 'status' && !isGatewayFault(failure))
  // The server refuses some changes only because an earlier attempt has worked.
  const mayBeDone = isRefused ? again === 'refused' : again !== undefined && failure.isSent
  if (mayBeDone) reloadOpenPages()
}

/** Tells the user why the request has failed, and throws the failure. */
export function failRequest<Options extends object>(
  policy: HttpPolicy<Options>,
  request: HttpRequest & Options,
  failure: Refusal | TransportFailure,
): never {
  // The user has not asked for a background reload, so neither the client nor the caller shows a message. But the
  // caller must know that the server has refused the request: for example, a list then removes rows that the user may no
  // longer see. After any other failure, the page stays as it was.
  if (isFromBackground(request.signal))
    throw failure instanceof Refusal ? failure : silentFailure(failure.message)
  if (!isCancelled(failure)) policy.report(failure, request)
  throw failure
}

/** Like `failRequest`, for a request without a usable response. If it was a change, the server may have made it. */
export function failWithoutResponse<Options extends object>(
  policy: HttpPolicy<Options>,
  request: HttpRequest & Options,
  failure: Refusal | TransportFailure,
  alertUnknownResult: () => void,
): never {
  reloadIfMayBeDone(request, failure)
  if (request.again !== 'copies' || !mayHaveArrived(failure)) return failRequest(policy, request, failure)
  // Another attempt could make the change twice. The usual message would advise the user to try again.
  alertUnknownResult()
  throw silentFailure('Unknown end')
}
