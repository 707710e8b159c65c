import type { ResponseEnvelope } from '../types/envelope'
import { prepareUnknownResultAlert } from '../ui/loading/unknownResult'
import { isFullAddress, joinAddress } from './address'
import { withMethods, type HttpClient } from './clientMethods'
import { currentAbortSignal } from './currentAbortSignal'
import { failRequest, reloadIfMayBeDone } from './failedRequest'
import { mayHaveArrived, Refusal, silentFailure, TOKEN_REFUSED, type TransportFailure } from './failure'
import type { HttpPolicy } from './httpPolicy'
import { readEnvelopeOr500, withoutUnsetFields } from './readEnvelope'
import { renewTokenOrFail, signOutOrFail } from './rejectedToken'
import { transmit, type HttpRequest, type Identity } from './transport'
import { isTrustedGateway } from './trustedGateways'

/**
 * Creates the HTTP client of a module. It sends a request with the user's token, renews the token if the server rejects
 * it, and tells the user if the request has failed. The policy contains what differs between the modules.
 * Pass `read` for a service that does not always respond with an envelope.
 */
export function createClient<Options extends object>(
  gateway: () => string,
  policy: HttpPolicy<Options>,
  read = readEnvelopeOr500,
): HttpClient<Options> {
  type Request = HttpRequest & Options

  async function send(request: Request): Promise<ResponseEnvelope> {
    const sender = policy.identity()
    let envelope = await sendOnce(request, sender)
    if (isTokenRejected(envelope, request)) {
      await renewTokenOrFail(policy, request, new Refusal(envelope), sender)
      envelope = await sendOnce(request, policy.identity())
      // The server has rejected the new token, too.
      if (isTokenRejected(envelope, request)) return signOutOrFail(policy, request, new Refusal(envelope))
    }
    if (envelope.status !== 200) {
      const refusal = new Refusal(envelope)
      // The server may only have refused this change because an earlier attempt, whose response was lost, has worked.
      reloadIfMayBeDone(request, refusal)
      // Some callers handle a refusal themselves. The policy then accepts it, and they get it like any other response.
      if (!policy.accepts(envelope, request)) return failRequest(policy, request, refusal)
    }
    return request.keepsNull ? envelope : withoutUnsetFields(envelope)
  }

  /** Returns the response, which may be a refusal. If there is no response, tells the user and throws. */
  async function sendOnce(request: Request, sender: Identity): Promise<ResponseEnvelope> {
    const url = joinAddress(gateway(), request.url)
    // Without a gateway, `url` is no full address. `transmit` then throws an error that says what the user lacks.
    if (policy.asksOnlyTrusted && isFullAddress(url) && !isTrustedGateway(url)) {
      const refusal = new Refusal({ status: 0, message: '服务地址无效', data: undefined })
      return failRequest(policy, request, refusal)
    }
    // Prepared before the request is sent. If the user stops waiting for it, they read the same message at that moment, and
    // it must not appear twice.
    const alertUnknownResult = prepareUnknownResultAlert()
    try {
      return await transmit(gateway(), request, sender, read)
    } catch (error) {
      const failure = error as Refusal | TransportFailure
      reloadIfMayBeDone(request, failure)
      if (request.again !== 'copies' || !mayHaveArrived(failure)) return failRequest(policy, request, failure)
      // The change may have been made, and another attempt would make it twice. The usual message would advise the user to
      // try again.
      alertUnknownResult()
      throw silentFailure('Unknown end')
    }
  }

  function isTokenRejected(envelope: ResponseEnvelope, request: Request) {
    if (envelope.status !== TOKEN_REFUSED || policy.accepts(envelope, request)) return false
    // An untrusted server has never received the token, so it cannot have rejected it.
    return isTrustedGateway(joinAddress(gateway(), request.url))
  }

  return withMethods(({ timeout = policy.timeout, signal = currentAbortSignal(), ...request }: Request) =>
    // `currentAbortSignal` is only set until the first `await`. With the noted signal, the user can also cancel a request
    // that is repeated after the renewal of the token.
    send({ ...request, timeout, signal } as Request),
  )
}
