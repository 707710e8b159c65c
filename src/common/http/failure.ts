import type { NetworkType, ResponseEnvelope } from '../types/envelope'

/** The server answered and said no. Carries the fields of its envelope. */
export class Refusal extends Error implements ResponseEnvelope {
  readonly networkType: NetworkType = '3'
  readonly status: number
  readonly data: unknown
  readonly attach: unknown

  constructor(envelope: ResponseEnvelope) {
    super(envelope.message ?? '')
    this.status = envelope.status
    this.data = envelope.data
    this.attach = envelope.attach
  }
}

const NOT_FOUND = 404
export const TOKEN_REFUSED = 203

/** What was asked for is gone, or the user lacks what it needs. The message says so. */
export class Unavailable extends Refusal {
  constructor(message: string) {
    super({ status: NOT_FOUND, message, data: undefined })
  }
}

/** Whether another try cannot succeed. */
export const isFinal = (error: unknown): error is Refusal =>
  error instanceof Refusal && error.status === NOT_FOUND

/** The request was not sent: all gateways but the registry come with a unit, and the user has none. */
export class WithoutUnit extends Unavailable {
  constructor() {
    super('请先加入单位')
  }
}

/**
 * "status" is an HTTP error status. "cancelled" is never shown: it is the caller's own doing, or the user has been told
 * that nobody knows the end.
 */
export type TransportFault = 'network' | 'timeout' | 'status' | 'cancelled'

/** No usable answer came. */
export class TransportFailure extends Error {
  readonly networkType: NetworkType = globalThis.navigator?.onLine === false ? '1' : '2'
  readonly fault: TransportFault
  readonly httpStatus?: number

  constructor(fault: TransportFault, message: string, httpStatus?: number) {
    super(message)
    this.fault = fault
    this.httpStatus = httpStatus
  }
}

/** The server behind the gateway has not answered: it is too slow, or gone for a while. */
export const isGatewayFault = ({ httpStatus = 0 }: TransportFailure) => httpStatus >= 502 && httpStatus <= 504

/** Whether the server may have done what it was asked, although no answer came. */
export const mayHaveArrived = (failure: TransportFailure) =>
  failure.fault === 'network' || failure.fault === 'timeout' || isGatewayFault(failure)

/**
 * The user no longer waits for it, or has read that its end is unknown: nothing is left to be said, and the page stays
 * as it was.
 */
export const isCancelled = (error: unknown): boolean =>
  error instanceof TransportFailure && error.fault === 'cancelled'

/** Whether a request failed, in which case its client has told the user (unless it was asked not to). */
export const isRequestFailure = (error: unknown): error is Refusal | TransportFailure =>
  error instanceof Refusal || error instanceof TransportFailure

/** For a `catch` with nothing left to do: the client has shown a failed request; any other error is logged. */
export function alreadyShown(error: unknown): void {
  if (!isRequestFailure(error)) console.error(error)
}
