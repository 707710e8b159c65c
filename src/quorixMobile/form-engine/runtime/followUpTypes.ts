import type { unlessRefused } from '@/common/http/serverRefusal'

type UnlessRefused = typeof unlessRefused

/** A request that a field sends because of its value. The response fills other fields. */
export interface FollowUpRequest {
  /**
   * Sends the request. Rejects if there is no response.
   * Pass the promise of the request to `undefinedIfRefused`. If the server rejects the request, the result is then
   * `undefined`. But a first server error (500) may be temporary. In this case, `undefinedIfRefused` rejects, so
   * that the request is sent again.
   */
  ask: (undefinedIfRefused: UnlessRefused) => Promise<unknown>
  /**
   * Returns false if the response would not fill anything any more, because the user has filled all these
   * fields. A save then does not wait for the response.
   */
  isStillNeeded?: () => boolean
  /**
   * Called if there is still no response after several attempts, for example because the server no longer
   * exists. From then on, the user can save without the response.
   * If `giveUp` is omitted, every save fails until there is a response, or until `isStillNeeded` returns false.
   */
  giveUp?: () => void
}
