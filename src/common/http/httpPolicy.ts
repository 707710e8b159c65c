// What the HTTP clients of the modules do differently.
import type { ResponseEnvelope } from '../types/envelope'
import type { Refusal, TransportFailure } from './failure'
import type { Identity } from './transport'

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
