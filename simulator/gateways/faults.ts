import { ok, refuse } from './service'

/** What goes wrong with the next answers of a path. */
export interface Fault {
  /** A part of the path. */
  path: string
  /**
   * late: the real answer after `delay`; dropped: the connection breaks before the request arrives;
   * lost: the request is carried out, then the connection breaks; broken: a body that is no envelope;
   * unsuccessful: status 200 with `success` false; badGateway: HTTP status 502; a number: that envelope status;
   * unset: the real answer with null in `fields`, wherever they stand.
   */
  kind: 'late' | 'dropped' | 'lost' | 'broken' | 'unsuccessful' | 'badGateway' | 'unset' | number
  delay?: number
  /** What a late answer waits for, in place of a time. */
  until?: Promise<unknown>
  fields?: string[]
  message?: string
  /** How many answers it hits; one when not given. */
  times?: number
}

/** What `Backend.fetch` throws for a dropped request or a lost answer; whoever serves it closes the connection. */
export class DroppedConnection extends TypeError {}

const messages: Record<number, string> = { 203: 'Token无效', 403: '没有访问权限', 500: '服务器内部错误' }

export async function answerWithFault(
  { kind, delay = 3000, until, message, fields = [] }: Fault,
  answer: () => Promise<Response>,
) {
  switch (kind) {
    case 'late': {
      const response = await answer()
      await (until ?? new Promise((resolve) => setTimeout(resolve, delay)))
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
      return refuse(kind, message ?? messages[kind] ?? '')
  }
}
