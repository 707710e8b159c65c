import { readJsonRecord, withoutNullFields } from '../json'
import type { ResponseEnvelope } from '../types/envelope'
import { alertUnknownResult, countUnknownResultAlerts } from '../ui/loading/unknownResult'
import { isFullAddress, joinAddress } from './address'
import { mayHaveArrived, Refusal, TOKEN_REFUSED, TransportFailure } from './failure'
import { transmit, type HttpRequest, type Identity } from './transport'
import { isTrustedGateway } from './trustedGateways'

/**
 * The result of an attempt to renew the token. "unknown": the shell gave no response or an unreadable one,
 * and the user stays signed in. "refused": the shell has no valid token for the user of this page, so the
 * rejected request cannot succeed.
 */
export type Renewal = 'renewed' | 'unknown' | 'refused'

/**
 * Everything that differs between the HTTP clients of the modules. `Options` are extra fields of a request,
 * which only the module's policy reads.
 */
export interface HttpPolicy<Options> {
  timeout: number
  /** If set, requests are only sent to trusted gateways (see `verifyAndTrustGateway`). */
  asksOnlyTrusted?: boolean
  /**
   * Returns the headers that identify the sender. Called for each attempt, because the token may have been
   * renewed.
   */
  identity(): Identity
  /**
   * Returns whether this response is a success. If not, the request fails with a `Refusal`. If the server has
   * rejected the token, the client may first renew the token and send the request again (see `renewal`).
   */
  accepts(envelope: ResponseEnvelope, options: Options): boolean
  /** Tells the user why a request failed. */
  report(failure: Refusal | TransportFailure, options: Options): void
  /**
   * How to renew a token that the server has rejected. If omitted, a rejected token is treated like any other
   * refusal.
   */
  renewal?: {
    appliesTo(options: Options): boolean
    /** Renews the token. If this succeeds, the request is sent once more. */
    renew(): Promise<Renewal>
    /**
     * Called if no valid token can be obtained. If omitted, the user sees the usual message of a refused
     * request.
     */
    signOut?(): void
  }
}

type Extras<Options> = Omit<HttpRequest, 'url' | 'method'> & Options

/**
 * Sends requests of one module. Resolves with the response's envelope. Fails with a `Refusal` if the server
 * has rejected the request, and with a `TransportFailure` if no usable response arrived.
 */
export interface HttpClient<Options = object> {
  <Data = unknown, Attach = unknown>(request: HttpRequest & Options): Promise<ResponseEnvelope<Data, Attach>>
  get<Data = unknown, Attach = unknown>(
    this: void,
    url: string,
    params?: object,
    extras?: Extras<Options>,
  ): Promise<ResponseEnvelope<Data, Attach>>
  post<Data = unknown, Attach = unknown>(
    this: void,
    url: string,
    data?: unknown,
    extras?: Extras<Options>,
  ): Promise<ResponseEnvelope<Data, Attach>>
}

/**
 * Reads the response body as an envelope. A body that is no envelope, such as a proxy's error page, counts as
 * error 500.
 */
export const readEnvelopeOr500 = async (response: Response): Promise<ResponseEnvelope> =>
  readJsonRecord<ResponseEnvelope>(await response.text()) ?? { status: 500, data: undefined }

/**
 * Removes the null fields of the envelope and of its `data`. If `data` itself is null, it stays null: this
 * means that nothing was found.
 */
const withoutUnsetFields = (envelope: ResponseEnvelope): ResponseEnvelope => ({
  ...withoutNullFields(envelope),
  data: withoutNullFields(envelope.data),
})

/**
 * Creates the HTTP client of a module. The policy decides which responses are a success, which messages the
 * user sees, how long to wait, and how the token is renewed. Pass `read` for a service that does not always
 * respond with an envelope.
 */
export function createClient<Options extends object>(
  gateway: () => string,
  policy: HttpPolicy<Options>,
  read = readEnvelopeOr500,
): HttpClient<Options> {
  type Request = HttpRequest & Options

  function fail(failure: Refusal | TransportFailure, request: Request): never {
    if (failure instanceof Refusal || failure.fault !== 'cancelled') policy.report(failure, request)
    throw failure
  }

  async function send(request: Request, isSecondSending = false): Promise<ResponseEnvelope> {
    const url = joinAddress(gateway(), request.url)
    // Refuses a gateway that is not trusted. A missing gateway is not refused here, because `transmit` then
    // throws an error with a better message: the user has no unit or is not signed in.
    if (policy.asksOnlyTrusted && isFullAddress(url) && !isTrustedGateway(url))
      return fail(
        new Refusal({ status: 0, message: 'The gateway is not confirmed.', data: undefined }),
        request,
      )
    const timed = { ...request, timeout: request.timeout ?? policy.timeout }
    const identity = policy.identity()
    // False while the phone is offline. The server cannot have created anything then, because it has not
    // received the request.
    const isSent = globalThis.navigator?.onLine !== false
    const alertsBefore = countUnknownResultAlerts()
    const envelope = await transmit(gateway(), timed, identity, read).catch((error: TransportFailure) => {
      if (!request.creates || !isSent || !mayHaveArrived(error)) return fail(error, request)
      // Tells the user in a dialog that the result is unknown. Opens this dialog a moment later, because the
      // page may also open a dialog about the failure. Only the newest dialog stays visible, and it must be
      // this one.
      setTimeout(alertUnknownResult, 0, alertsBefore)
      throw new TransportFailure('cancelled', 'Unknown end')
    })
    if (policy.accepts(envelope, request)) return request.keepsNull ? envelope : withoutUnsetFields(envelope)

    // Status 203 means that the server has rejected the token. An untrusted server has never received the
    // token, so its status 203 is treated as any other error.
    const { renewal } = policy
    const isTokenRefused = envelope.status === TOKEN_REFUSED && isTrustedGateway(url)
    if (!isTokenRefused || !renewal?.appliesTo(request)) return fail(new Refusal(envelope), request)

    // If another request has renewed the token in the meantime, this request only has to be sent again.
    const isRenewed = policy.identity().token !== identity.token
    const outcome = isSecondSending ? 'refused' : isRenewed ? 'renewed' : await renewal.renew()
    if (outcome === 'renewed') return send(request, true)
    if (outcome === 'unknown')
      return fail(new TransportFailure('network', 'Network Error: the token could not be renewed'), request)
    if (!renewal.signOut) return fail(new Refusal(envelope), request)
    renewal.signOut()
    throw new Refusal(envelope)
  }

  return Object.assign((request: Request) => send(request), {
    get: (url: string, params?: object, extras?: Extras<Options>) =>
      send({ url, params, ...extras } as Request),
    post: (url: string, data?: unknown, extras?: Extras<Options>) =>
      send({ url, method: 'POST', data, ...extras } as Request),
  }) as HttpClient<Options>
}
