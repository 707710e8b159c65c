// The reports about a task, and the types of reports and comments that users can write.
import { readJsonRecord } from '@/common/json'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import type { TargetReport, TaskReportRecord } from '@/quorixMobile/foundation/types/report'
import { reportCategories } from '../../data/menus/customerReports'
import { textsOf } from '../../data/menus/sampleForm'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { reportContentTypes, reportDetails, specialReportContents } from '../../data/taskReports'
import { filledFormJson, workReports } from '../../data/workReports'
import { COMPANY } from '../../world/units'
import { commentOrReportResponse } from '../records/commentsAndReports'
import { changeRecord, createRecord, findRecord, menuOf } from '../records/recordStore'
import { defineService, ok, errorResponse } from '../service'
import { reportRecordsOn } from '../tasks/taskEntries'

/**
 * The category that contains the types of comments. It is needed because clients load the types of comments
 * in the same way as the types of reports: by category.
 */
const COMMENTS = { categoryId: 'category-comment', categoryName: '评论', menuIds: ['menu-comment'] }

const FORM = '1'
const FIELDS = '2'

export default defineService('units', (app, db) => {
  const contentTypeOf = (menuId: string | undefined) => reportContentTypes[menuId ?? ''] ?? FORM

  function contentOf(report: StoredRecord): string {
    const stored = db(specialReportContents)[report.id]
    if (stored) return stored
    if (contentTypeOf(report.menuId) === FIELDS) return commentOrReportResponse(db, report).formDataJson ?? ''
    return filledFormJson(menuOf(db, report.menuId).form, report.values)
  }

  function reportResponse(report: StoredRecord): TaskReportRecord {
    const { identityId, identityName, identityPhoto, reportTime, menuId } = commentOrReportResponse(
      db,
      report,
    )
    return {
      ...{ identityId, identityName, identityPhoto, reportTime, menuId },
      taskReportId: report.id,
      businessId: report.id,
      taskId: report.parentTaskId,
      reportContentType: contentTypeOf(menuId),
      formDataJson: contentOf(report),
      ...reportDetails(reportTime),
    }
  }

  app.get('/task/auth/report/getTaskReportListByTaskId/:id', (c) => {
    const taskId = c.req.param('id')
    const others = db(workReports).filter((report) => report.taskId === taskId)
    return ok([...reportRecordsOn(db, taskId).map(reportResponse), ...others])
  })

  app.get('/task/auth/report/category/getReportTypeList/:id', (c) => {
    const categories = db.enterpriseId === COMPANY ? [...reportCategories, COMMENTS] : []
    const category = categories.find(({ categoryId }) => categoryId === c.req.param('id'))
    if (!category) return errorResponse(404, '报告分类不存在')
    const types = category.menuIds.map((menuId) => {
      const { menuName, instantRoute } = menuOf(db, menuId).meta
      return {
        id: `type-${menuId}`,
        reportTypeId: `type-${menuId}`,
        reportTypeName: menuName,
        formDefineId: `form-${menuId}`,
        reportContentType: contentTypeOf(menuId),
        menuId,
        instantRoute,
      }
    })
    return ok(types)
  })

  /**
   * Saves a report about a target (a goal). If the request contains the id of an existing report, this report
   * is changed.
   */
  app.post('/task/auth/report/save', async (c) => {
    const { id, reportTypeId = '', formDataStr, targetId, spendTime } = await c.req.json<TargetReport>()
    const values = readJsonRecord<{ businessdata: FieldValues }>(formDataStr)?.businessdata ?? {}
    const earlier = id ? findRecord(db, id) : undefined
    const texts = textsOf(menuOf(db, reportTypeId.replace('type-', '')).form, values)
    const report = earlier
      ? changeRecord(earlier, { businessData: values, showData: texts })
      : createRecord(db, c.var.user, {
          menuId: reportTypeId.replace('type-', ''),
          targetId,
          businessData: values,
          showData: texts,
        })
    if (spendTime !== undefined) report.values.spendTime = spendTime
    return ok(report.id)
  })

  function remove(ids: string[]) {
    for (const id of ids) {
      const record = findRecord(db, id)
      if (record) record.delFlag = '1'
    }
    const reports = db(workReports)
    reports.splice(0, Infinity, ...reports.filter(({ taskReportId }) => !ids.includes(taskReportId)))
    return ok(true)
  }

  app.post('/erp/:route/auth/business/deleteBatch', async (c) =>
    remove((await c.req.json<{ businessIds: string[] }>()).businessIds),
  )
  app.delete('/task/auth/report/delete/:id', (c) => remove([c.req.param('id')]))
})
