import { createBackend, type Backend } from '@simulator/gateways/backend'
import { DroppedConnection } from '@simulator/gateways/faults'

/**
 * With "up", the gateways work. With "slow", they do not respond. With "down", they drop every connection.
 * With "refusing", they respond with an error.
 */
export type GatewayState = 'up' | 'slow' | 'down' | 'refusing'

/** Matches a gateway's response to a path that none of its services handles. */
const NO_SERVICE = /"status":404,"message":"地址无效：([^"]*)"/

/**
 * Creates a backend whose gateways can be made to fail, all in the same way. It also records the requests
 * that no service handles.
 */
export function createSwitchedBackend() {
  const real = createBackend()
  const waiting: { answer: () => void; drop: (failure: Error) => void }[] = []
  const gateways = { state: 'up' as GatewayState, unanswered: [] as string[], switchTo, answerNewest }

  /**
   * Changes the state of all gateways. Requests that are still waiting are dropped. Otherwise, they would use
   * up the six connections that the browser allows for each host.
   */
  function switchTo(state: GatewayState) {
    gateways.state = state
    for (const { drop } of waiting.splice(0)) drop(new DroppedConnection('The gateways were switched.'))
  }

  /** Makes slow gateways respond to the newest request. Returns false if no request is waiting. */
  function answerNewest(): boolean {
    const newest = waiting.pop()
    newest?.answer()
    return Boolean(newest)
  }

  async function fetch(request: Request): Promise<Response> {
    if (gateways.state === 'down') throw new DroppedConnection('Every gateway is down.')
    // The browser sends preflight requests itself. They must not fail.
    const isPreflight = request.method === 'OPTIONS'
    if (gateways.state === 'slow' && !isPreflight)
      await new Promise<void>((answer, drop) => waiting.push({ answer, drop }))
    if (gateways.state === 'refusing' && !isPreflight) real.failNext('/', 500)
    const response = await real.fetch(request)
    const [, unanswered] = NO_SERVICE.exec(await response.clone().text()) ?? []
    if (unanswered) gateways.unanswered.push(unanswered)
    return response
  }

  const backend: Backend = { ...real, fetch }
  return { backend, gateways }
}
