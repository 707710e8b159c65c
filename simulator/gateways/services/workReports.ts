// The work report: how many reports and other records each person has created in a period, and their content.
import type { ColumnTitle } from '@/quorixMobile/foundation/types/menu'
import type { WorkReportDetailQuery, WorkReportQuery } from '@/quorixMobile/foundation/types/workReport'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { workTypes } from '../../data/reportedWork'
import type { Person } from '../../world/people'
import { COMPANY } from '../../world/units'
import { recordResponse, liveRecordsOf, menuOf } from '../records/recordStore'
import { defineService, ok, pageOf } from '../service'
import { ensureSampleWorkRecords, reportingPeople } from '../work/reportedWork'

const OWN = '1'

/**
 * Removes the columns that are not fields of the form, such as creator, date and status. They would stay
 * empty, because the page can only display the values of form fields.
 */
const ownColumns = (columns: ColumnTitle[]) => columns.filter(({ titleType }) => !titleType)

export default defineService('units', (app, db) => {
  /** Returns the records that were created in the period, newest first. */
  function recordsOfPeriod(menuIds: string[], { startDate, endDate }: WorkReportQuery): StoredRecord[] {
    if (db.enterpriseId !== COMPANY) return []
    ensureSampleWorkRecords(db)
    return menuIds
      .flatMap((menuId) => liveRecordsOf(db, menuId))
      .filter(({ createDate = '' }) => {
        const day = createDate.slice(0, 10)
        return day >= startDate && day <= endDate
      })
      .sort((a, b) => (b.createDate ?? '').localeCompare(a.createDate ?? ''))
  }

  /** Returns the people in the report: only the user, or all people who match the filter. */
  function peopleOf({ queryType, identityIds = [] }: WorkReportQuery, user: Person) {
    if (queryType === OWN) return [user]
    const people = db.enterpriseId === COMPANY ? reportingPeople(db) : []
    return people.filter(({ identityId }) => !identityIds.length || identityIds.includes(identityId))
  }

  app.post('/task/auth/work/report/statistic/query', async (c) => {
    const query = await c.req.json<WorkReportQuery>()
    const made = workTypes.map(({ menuIds, ...type }) => ({ type, records: recordsOfPeriod(menuIds, query) }))
    const page = pageOf(c, peopleOf(query, c.var.user))
    const list = page.list.map(({ identityId, realName, userPhoto }) => {
      const own = made.map(({ type, records }) => ({
        type,
        records: records.filter((record) => record.identityId === identityId),
      }))
      const hours = own.flatMap(({ records }) => records.map(({ values }) => Number(values.input_hours ?? 0)))
      return {
        ...{ identityId, identityName: realName, identityPhoto: userPhoto },
        workHours: hours.reduce((sum, each) => sum + each, 0),
        summaryList: own.map(({ type, records }) => ({ ...type, count: records.length })),
      }
    })
    return ok({ ...page, list })
  })

  function recordsBehind(query: WorkReportDetailQuery): StoredRecord[] {
    const { menuIds = [] } = workTypes.find(({ workTypeId }) => workTypeId === query.workTypeId) ?? {}
    const { targetIdentityId, relationMenuId } = query
    return recordsOfPeriod(relationMenuId ? [relationMenuId] : menuIds, query).filter(
      ({ identityId }) => identityId === targetIdentityId,
    )
  }

  app.post('/task/auth/work/report/statistic/queryReport', async (c) => {
    const page = pageOf(c, recordsBehind(await c.req.json()))
    const list = page.list.map((record) => {
      const { meta, columns, titleKey, form } = menuOf(db, record.menuId)
      const titleName = form.list.find(({ model }) => model === titleKey)?.name
      return {
        menuId: record.menuId,
        menuName: meta.menuName,
        menuTitleList: [{ titleKey, titleName }, ...ownColumns(columns)],
        business: recordResponse(db, record),
      }
    })
    return ok({ ...page, list })
  })

  app.post('/task/auth/work/report/statistic/queryReportStatistic', async (c) => {
    const query = await c.req.json<WorkReportDetailQuery>()
    const { menuIds = [] } = workTypes.find(({ workTypeId }) => workTypeId === query.workTypeId) ?? {}
    const subList = menuIds.map((menuId) => ({
      menuId,
      menuName: menuOf(db, menuId).meta.menuName,
      count: recordsBehind({ ...query, relationMenuId: menuId }).length,
    }))
    return ok({ subList })
  })

  app.post('/task/auth/work/report/statistic/queryBusiness', async (c) => {
    const query = await c.req.json<WorkReportDetailQuery>()
    const page = pageOf(c, recordsBehind(query))
    const menuId = query.relationMenuId ?? ''
    // Only the response with the first page contains the columns.
    const menuTitleList = page.pageNum === 1 ? ownColumns(menuOf(db, menuId).columns) : []
    return ok({
      menuId,
      menuTitleList,
      page: { ...page, list: page.list.map((record) => recordResponse(db, record)) },
    })
  })

  app.post('/task/auth/work/report/statistic/queryEvaluate', async (c) => {
    const page = pageOf(c, recordsBehind(await c.req.json()))
    const list = page.list.map((record) => ({ ...recordResponse(db, record), updateDate: record.createDate }))
    return ok({ ...page, list })
  })
})
