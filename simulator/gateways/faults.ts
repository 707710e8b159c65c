import { ok, errorResponse } from './service'

/** Describes how the next responses from a path fail. */
export interface Fault {
  /** The fault affects requests whose path contains this text. */
  path: string
  /**
   * How the response fails. ("Envelope" means the usual JSON body with `status`, `message` and `data`.)
   * - late: the real response arrives after `delay`
   * - dropped: the connection breaks before the request arrives
   * - lost: the request is carried out, but the connection breaks before the response
   * - broken: the response body is HTML instead of an envelope
   * - unsuccessful: the envelope has status 200, but its data contains `success: false`
   * - badGateway: the response has the HTTP status 502
   * - unset: the real response, but the fields in `fields` are null
   * - a number: the envelope has this status
   */
  kind: 'late' | 'dropped' | 'lost' | 'broken' | 'unsuccessful' | 'badGateway' | 'unset' | number
  delay?: number
  /** If set, a late response waits for this promise instead of `delay`. */
  delayUntil?: Promise<unknown>
  fields?: string[]
  message?: string
  /** The number of requests that fail. One if omitted. */
  times?: number
}

/**
 * Thrown by `Backend.fetch` for a dropped request or a lost response. The server that called `fetch` then
 * closes the connection.
 */
export class DroppedConnection extends TypeError {}

const messages: Record<number, string> = { 203: 'Token无效', 403: '没有访问权限', 500: '服务器内部错误' }

export async function respondWithFault(
  { kind, delay = 3000, delayUntil, message, fields = [] }: Fault,
  answer: () => Promise<Response>,
): Promise<Response> {
  switch (kind) {
    case 'late': {
      const response = await answer()
      await (delayUntil ?? new Promise((resolve) => setTimeout(resolve, delay)))
      return response
    }
    case 'dropped':
      throw new DroppedConnection('The connection was dropped.')
    case 'lost':
      await answer()
      throw new DroppedConnection('The answer was lost.')
    case 'broken':
      return new Response('<html>Service Unavailable', { headers: { 'Content-Type': 'text/html' } })
    case 'badGateway':
      return new Response('Bad Gateway', { status: 502 })
    case 'unset':
      return Response.json(
        JSON.parse(await (await answer()).text(), (name, value: unknown) =>
          fields.includes(name) ? null : value,
        ),
      )
    case 'unsuccessful':
      return ok({ success: false, errorMessage: message ?? '操作未能完成' })
    default:
      return errorResponse(kind, message ?? messages[kind] ?? '')
  }
}
