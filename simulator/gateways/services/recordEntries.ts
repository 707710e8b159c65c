// The comments, summaries, notices and dispatches (work assigned to others) about a record or a target (a
// goal). Also returns who has read a record.
import type { ReportQuery } from '@/quorixMobile/foundation/types/report'
import { sampleTime } from '../../world/clock'
import { peopleOfUnit } from '../../world/people'
import { targetTreesOfRecord } from '../../world/targets'
import { COMPANY } from '../../world/units'
import { commentsAndReportsOn, commentOrReportResponse } from '../records/commentsAndReports'
import { recordResponse, menuOf, recordOf } from '../records/recordStore'
import { defineService, ok, pageOf } from '../service'

const COMMENTS = ['menu-comment', 'menu-review']
const SUMMARIES = ['menu-summary']
const DISPATCHES = ['menu-dispatch']
const NOTICES = ['menu-notice', 'menu-project-notice', 'menu-trade-notice']

const LISTS = {
  queryEvaluateReportPageForBusiness: COMMENTS,
  querySummaryReportPageForBusiness: SUMMARIES,
  querySendListReportPageForBusiness: DISPATCHES,
  queryEvaluateReportPageForTarget: COMMENTS,
  querySummaryReportPageForTarget: SUMMARIES,
  queryNoticeReportPageForTarget: NOTICES,
}

/**
 * The maximum length of the list that shows who has read a record and who has not. The list contains the
 * first members of the unit.
 */
const AUDIENCE = 60

export default defineService('units', (app, db) => {
  // Only the first company has set up menus for comments, summaries, dispatches and notices.
  const ownMenus = (menuIds: string[]) => (db.enterpriseId === COMPANY ? menuIds : [])

  for (const [list, menuIds] of Object.entries(LISTS))
    app.post(`/task/auth/report/${list}`, async (c) => {
      const { businessId = '', targetId } = await c.req.json<ReportQuery>()
      const ids = [targetId ?? businessId]
      // Also returns the dispatches about the targets that belong to the record.
      if (menuIds === DISPATCHES) ids.push(...targetTreesOfRecord(db, businessId).map(({ itemId }) => itemId))
      const page = pageOf(
        c,
        ids.flatMap((id) => commentsAndReportsOn(db, id, ownMenus(menuIds))),
      )
      return ok({ ...page, list: page.list.map((entry) => commentOrReportResponse(db, entry)) })
    })

  app.post('/erp/:route/auth/business/notice/page', async (c) => {
    const { relationObjectId } = await c.req.json<{ relationObjectId: string }>()
    const groups = ownMenus(NOTICES).map((menuId) => {
      const { meta, columns } = menuOf(db, menuId)
      const { list, total } = pageOf(c, commentsAndReportsOn(db, relationObjectId, [menuId]))
      const businessPage = { total, list: list.map((notice) => recordResponse(db, notice)) }
      return {
        menuId,
        menuName: meta.menuName,
        instantRoute: meta.instantRoute,
        menuTitleList: columns,
        businessPage,
      }
    })
    return ok(groups)
  })

  app.post('/erp/:route/auth/business/reading/query', async (c) => {
    const { businessId, queryModel } = await c.req.json<{ businessId: string; queryModel: string }>()
    const { readCount = 0 } = recordOf(db, businessId)
    const audience = peopleOfUnit(db, c.var.user.enterpriseId)
      .slice(0, AUDIENCE)
      .map(({ identityId, realName, userPhoto }, index) => ({
        identityId,
        identityName: realName,
        identityPhoto: userPhoto,
        readTime:
          index < readCount
            ? sampleTime(-1 - Math.floor(index / 8), `${17 - (index % 8)}:${10 + index}`)
            : '',
      }))
    return ok(pageOf(c, queryModel === '1' ? audience.slice(0, readCount) : audience.slice(readCount)))
  })
})
