import { isIOS } from '../isIOS'

/** A request on a closed connection fails within this time. A slower failure has another cause. */
const AT_ONCE_MS = 1000

/**
 * Sends a request like `fetch`. On an iPhone, sends it a second time if it fails at once. When users return to the
 * app after a pause, their first request may use a connection that was closed in the meantime. Android repeats such
 * a request automatically, but iOS does not repeat most of them. Only use this for requests that change nothing.
 */
export async function fetchTwiceOnIOS(url: string, init: RequestInit): Promise<Response> {
  const start = Date.now()
  try {
    return await fetch(url, init)
  } catch (error) {
    if (!isIOS() || init.signal?.aborted || Date.now() - start > AT_ONCE_MS) throw error
    return fetch(url, init)
  }
}
