// Answers the requests for the days of the memo calendar and for the lists of memos.
import type { Context } from 'hono'
import { moment } from '@/common/time/moment'
import type { Person } from '../../world/people'
import { listItem } from '../memos/memoResponses'
import { memosOfUnit, isEntrusted, isEntrustedTo, memosOfPerson, storedTime } from '../memos/memoStore'
import { calendarEntriesBetween } from '../memos/series'
import type { StoredMemo } from '../memos/storedMemo'
import { defineService, ok, pageOf, Refused, type Env } from '../service'

const AUTH = '/memorandum/auth'

function dayIn(c: Context, name: string) {
  const key = c.req.query(name) ?? ''
  if (!/^\d{8}$/.test(key)) throw new Refused(400, '日期格式不正确')
  return moment(key)
}

/**
 * Returns true if a memo meets the filters of the request. The simulator ignores the filters `dealFlag` and
 * `dealFlags`.
 */
function meetsQuery(c: Context, { base, labelIds, createDate }: StoredMemo): boolean {
  const allows = (key: string, values: string[]) =>
    c.req.queries(key)?.some((wanted) => values.includes(wanted)) ?? true
  const words = `${base.titleName}\n${base.content.replace(/<[^>]*>/g, '')}`
  return (
    allows('dataSources', [base.dataSource]) &&
    allows('importDegrees', [base.importDegree]) &&
    allows('labelIds', labelIds) &&
    createDate >= (storedTime(c.req.query('createStartTime')) ?? createDate) &&
    createDate <= (storedTime(c.req.query('createEndTime')) ?? createDate) &&
    base.titleName.includes(c.req.query('titleName') ?? '') &&
    words.includes(c.req.query('content') ?? '')
  )
}

export default defineService('units', (app, db) => {
  /**
   * Returns the calendar entries for the requested days. Only schedules (`dealFlag` 1) are shown in the
   * calendar.
   */
  const requestedEntries = (c: Context<Env>) =>
    memosOfPerson(db, c.var.user)
      .filter(({ base }) => base.dealFlag === '1')
      .flatMap((memo) => calendarEntriesBetween(memo, dayIn(c, 'startTime'), dayIn(c, 'endTime')))

  app.get(`${AUTH}/schedule/findMemorandumDaysByDateStr`, (c) =>
    ok([...new Set(requestedEntries(c).map(({ day }) => day))].sort()),
  )

  app.get(`${AUTH}/schedule/listByDateStr`, (c) =>
    ok(
      requestedEntries(c)
        .map(({ entry }) => entry)
        .sort((a, b) => String(a.showDayStartTime).localeCompare(String(b.showDayStartTime))),
    ),
  )

  const lists: Record<string, (user: Person) => StoredMemo[]> = {
    getInfoList: (user) => memosOfPerson(db, user),
    getEntrustList: (user) =>
      memosOfUnit(db).filter((memo) => isEntrusted(memo) && memo.identityId === user.identityId),
    getEntrustedList: (user) => memosOfUnit(db).filter((memo) => isEntrustedTo(memo, user)),
  }
  for (const [operation, memosOf] of Object.entries(lists))
    app.get(`${AUTH}/baseinfo/${operation}`, (c) => {
      const found = memosOf(c.var.user).filter((memo) => meetsQuery(c, memo))
      const page = pageOf(c, found)
      return ok({ ...page, list: page.list.map((memo) => listItem(db, memo)) })
    })
})
