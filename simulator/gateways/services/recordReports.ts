// The reports about a record or a target (a goal), and the types of reports that users can filter by.
import type { Context } from 'hono'
import type { ReportQuery } from '@/quorixMobile/foundation/types/report'
import { reportCategories, reportMenuIds } from '../../data/menus/customerReports'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { targetAndOwnerRecordIds, targetPathOf } from '../../world/targets'
import { findTask } from '../../world/tasks'
import { COMPANY } from '../../world/units'
import { commentsAndReportsOn, commentOrReportResponse } from '../records/commentsAndReports'
import { menuOf } from '../records/recordStore'
import { defineService, ok, pageOf } from '../service'
import { meetsTime } from '../timeCondition'

function matches({ menuId, identityId = '', createDate = '' }: StoredRecord, query: ReportQuery): boolean {
  const { reportTypeMenuId, reportIdentityIds = [] } = query
  return (
    (!reportTypeMenuId || menuId === reportTypeMenuId) &&
    (!reportIdentityIds.length || reportIdentityIds.includes(identityId)) &&
    meetsTime(query, createDate)
  )
}

export default defineService('units', (app, db) => {
  const categories = () => (db.enterpriseId === COMPANY ? reportCategories : [])

  function pageOfReports(c: Context, query: ReportQuery, ids: string[]) {
    const menuIds = db.enterpriseId === COMPANY ? reportMenuIds : []
    const found = ids
      .flatMap((id) => commentsAndReportsOn(db, id, menuIds))
      .filter((report) => matches(report, query))
    const page = pageOf(c, found)
    return ok({ ...page, list: page.list.map(reportResponse) })
  }

  function reportResponse(report: StoredRecord) {
    const task = findTask(db, report.parentTaskId)
    return {
      ...commentOrReportResponse(db, report),
      taskName: task?.taskTitle,
      targetAllPath: targetPathOf(db, report.targetId ?? task?.targetId),
    }
  }

  app.post('/task/auth/report/queryTaskReportPageForBusiness', async (c) => {
    const query = await c.req.json<ReportQuery>()
    return pageOfReports(c, query, [query.businessId ?? ''])
  })

  app.post('/task/auth/report/getTaskReportListForTargetPage', async (c) => {
    const query = await c.req.json<ReportQuery>()
    return pageOfReports(c, query, targetAndOwnerRecordIds(db, query))
  })

  app.get('/task/auth/report/category/findCurEnterpriseReprotCategoryList', () =>
    ok(categories().map(({ categoryId, categoryName }) => ({ categoryId, categoryName }))),
  )

  app.get('/task/auth/report/category/menu/queryMenuListByCategoryId/:id', (c) => {
    const { menuIds = [] } = categories().find(({ categoryId }) => categoryId === c.req.param('id')) ?? {}
    return ok(menuIds.map((menuId) => ({ menuId, menuName: menuOf(db, menuId).meta.menuName })))
  })
})
