// To add endpoints, add one file to services/ whose default export is `defineService(…)`; it is found by itself.
// Its records are seeds in simulator/data/, reached through `db(seed)`.
import type { Context, Hono } from 'hono'
import type { Page } from '@/common/types/envelope'
import type { Person } from '../data/people'
import type { GatewayName } from './hosts'

/** The backend's own changeable copy of a seed. Call it inside a handler: a reset makes new copies. */
export type Db = <Seed extends object>(seed: Seed) => Seed

export interface Env {
  Variables: {
    /** Whose token came with the request. Paths with the segment "auth" are reached only with a valid one. */
    user: Person
    /** The port that the gateways listen on, for answers that hold addresses. */
    port: string
  }
}

export interface Service {
  gateways: GatewayName[]
  routes(app: Hono<Env>, db: Db): void
}

export const defineService = (gateways: GatewayName | GatewayName[], routes: Service['routes']): Service => ({
  gateways: [gateways].flat(),
  routes,
})

export const ok = (data: unknown = null, attach?: unknown) =>
  Response.json({ status: 200, message: '成功', data, attach })

export const refuse = (status: number, message: string, attach?: unknown) =>
  Response.json({ status, message, data: null, attach })

/** Thrown anywhere below a handler, it becomes the answer. */
export class Refused extends Error {
  readonly status: number

  constructor(status: number, message: string) {
    super(message)
    this.status = status
  }
}

/** The page of `rows` that the request's `pageNum` and `pageSize` ask for. */
export function pageOf<Row>(c: Context, rows: Row[]): Required<Page<Row>> {
  const pageNum = Number(c.req.query('pageNum') ?? 1)
  const pageSize = Number(c.req.query('pageSize') ?? 10)
  const list = rows.slice((pageNum - 1) * pageSize, pageNum * pageSize)
  return { list, total: rows.length, pageNum, pages: Math.ceil(rows.length / pageSize) }
}
