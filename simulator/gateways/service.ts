// To add endpoints, add one file to services/ whose default export is `defineService(…)`; it is found by itself.
// It answers from simulator/world/ and from its own seeds in simulator/data/, reached through `db(seed)`.
import type { Context, Hono } from 'hono'
import type { Page } from '@/common/types/envelope'
import type { Db } from '../world/db'
import type { Person } from '../world/people'
import { isUnitGateway, type GatewayName } from './hosts'
import { withUnsetFields } from './unsetFields'

export type { Db }

export interface Env {
  Variables: {
    /**
     * Whose token came with the request; on a unit's gateway, who they are in that unit. Paths with the segment
     * "auth" are reached only with a valid one.
     */
    user: Person
    /** The port that the gateways listen on, for answers that hold addresses. */
    port: string
  }
}

/** "units" is the gateway of every unit, also of one that is created later. */
type Place = GatewayName | 'units'

export interface Service {
  gateways: Place[]
  routes(app: Hono<Env>, db: Db): void
  /** For what people use before they join: a unit's gateway then takes any valid token. */
  isOpenToStrangers?: boolean
}

export const defineService = (
  gateways: Place | Place[],
  routes: Service['routes'],
  options: Pick<Service, 'isOpenToStrangers'> = {},
): Service => ({ gateways: [gateways].flat(), routes, ...options })

export const isServedAt = ({ gateways }: Service, place: Place) =>
  gateways.includes(place) || (isUnitGateway(place) && gateways.includes('units'))

export const ok = (data: unknown = null, attach?: unknown) =>
  Response.json({
    status: 200,
    message: '成功',
    data: withUnsetFields(data),
    attach: withUnsetFields(attach),
  })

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
