// The routes of the module's pages. Those for `openMemoPage` lack their last segment, the token.
import { address } from '@/common/http/address'
import type { ListTab } from './listTypes'

type Start = string | null | undefined

export interface DetailTarget {
  /** The opener: "day" the calendar, "sch" a list. */
  clickModel: string
  id: string
  /** The memo's own, or "2" for one occurrence. */
  dealFlag?: string
  startTime: Start
  selectType?: string
  curTab: string
}

export interface EditTarget extends Omit<DetailTarget, 'dealFlag'> {
  /** "1": only this occurrence. */
  isCur: '0' | '1'
}

/** What a memo counts as whose kind is unset. */
const SCHEDULE = '1'

/** A memo without a start has a blank in its place: an empty segment would match no route. */
const startSegment = (start: Start) => encodeURIComponent(start || ' ').replace(/%3A/g, ':')

/** The start that a route parameter names; empty for a memo without one. */
export function readStartSegment(parameter: string): string {
  // Older addresses have "%" for the blank. The router has taken that and the hour for an escape, unless it could not.
  const [, day, escaped, rest] = /^(\d{4}-\d\d-\d\d)([^])(:\d\d:\d\d)$/.exec(parameter) ?? []
  if (escaped) return `${day} ${escaped.charCodeAt(0).toString(16).padStart(2, '0')}${rest}`
  return parameter.replace('%', ' ').trim()
}

const detailPath = ({ clickModel, id, dealFlag = SCHEDULE, startTime, selectType, curTab }: DetailTarget) =>
  address`/${clickModel}/${id}/${dealFlag}/` + startSegment(startTime) + address`/${selectType}/${curTab}`

/** For `openMemoPage`. */
export const showDetailsRoute = (target: DetailTarget) => `/showDetails${detailPath(target)}`

/** For `openMemoPage`. `time` is year, month, day and clock, joined by "-". */
export const addMemoRoute = (time?: string) => (time ? `/addMemorandum/${startSegment(time)}` : '/toAddPage')

/** For `openMemoPage`. */
export const searchRoute = (tab: ListTab) => `/search/${tab}`

/** For `openMemoPage`. */
export const batchListRoute = (tab: ListTab) => `/editMemorandumList/${tab}`

/** For the router. */
export const toDetailRoute = (target: DetailTarget) => `/toDetail${detailPath(target)}`

/** For the router. */
export const editRoute = ({ clickModel, id, selectType = SCHEDULE, startTime, isCur, curTab }: EditTarget) =>
  address`/editDetails/${clickModel}/${id}/${selectType}/` +
  startSegment(startTime) +
  address`/${isCur}/${curTab}`
