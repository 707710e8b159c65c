import { getRequestListener } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Backend } from '../gateways/backend'
import { DroppedConnection } from '../gateways/faults'
import { gatewayOfHost } from '../gateways/hosts'
import { createControls } from './controls'
import { atPhoneSpeed } from './uplink'

export type Middleware = (request: IncomingMessage, response: ServerResponse, next: () => void) => void

/**
 * Simulates a broken connection: sends one line of a response, and then closes the connection. Without this
 * line, Chromium could send the request again automatically.
 */
function drop(request: IncomingMessage) {
  request.socket.end('HTTP/1.1 200 OK\r\n')
  return RESPONSE_ALREADY_SENT
}

/** Handles all requests to the host name of a gateway or to /controls/. Passes all others on to `next`. */
export function serveBackend(backend: Backend): Middleware {
  const network = { isOnline: true }
  const options = { overrideGlobalObjects: false }
  const serveControls = getRequestListener(createControls(backend, network).fetch, options)
  const serveGateway = getRequestListener(async (request, { incoming }) => {
    try {
      return network.isOnline ? await backend.fetch(atPhoneSpeed(request)) : drop(incoming as IncomingMessage)
    } catch (error) {
      if (error instanceof DroppedConnection) return drop(incoming as IncomingMessage)
      throw error
    }
  }, options)

  return (request, response, next) => {
    if (gatewayOfHost(request.headers.host ?? '')) void serveGateway(request, response)
    else if (request.url?.startsWith('/controls/')) void serveControls(request, response)
    else next()
  }
}
