// Work reports of every type, from today and from the same day of last week.
import type { TaskReportRecord } from '@/quorixMobile/foundation/types/report'
import { sampleDay, sampleTime } from '../world/clock'
import { DEFAULT_IDENTITY } from '../world/people'
import { form, widget } from './menus/sampleForm'

/**
 * The first argument of each widget is its model. The third report in `workReports` stores its
 * values under the same two names, so a renamed model must be renamed there too.
 */
const visitForm = form([widget('input_customer', '客户'), widget('textarea_result', '沟通结果')])

/**
 * A form with malicious parts, which a member could put into a report. The page that shows the report must
 * not run or load any of them.
 */
export const plantedForm = form(
  [
    widget('textarea_result', '完成情况'),
    widget('select_stage', '阶段', {
      remote: true,
      remoteType: '1',
      props: { remoteUrl: '/planted/auth/options' },
    }),
  ],
  {
    eventScript: [{ key: 'mounted', name: 'mounted', func: 'window.plantedScriptRan = true' }],
    styleSheets: '.fm-form-item { display: none }',
    dataSource: [{ key: 'planted', method: 'GET', url: '/planted/auth/source', auto: true, addToken: true }],
  },
)

/**
 * Packs a form and its values into one string, so that a report carries the structure it was
 * filled in with. The keys of `businessdata` are the models of the widgets in `structure`.
 */
export const filledFormJson = (structure: object, businessdata: object): string =>
  JSON.stringify({ structure, businessdata })

/**
 * The other format of `formDataJson`: a plain list of entries without a form structure. `files`
 * must already be a string. A report without attachments gets "--".
 */
const fields = (content: string, files = '--') =>
  JSON.stringify([
    { key: '工作内容', value: content, type: 'textarea' },
    { key: '附件', value: files, type: 'file' },
  ])

/**
 * Is encoded here and again by `fields`, so a reader has to parse the attachment entry a second
 * time.
 */
const minutes = JSON.stringify([{ id: 'document-minutes', name: '周例会纪要.txt' }])

/**
 * The ids follow the position in the list, from "work-report-1" to "work-report-4", so a report
 * inserted higher up shifts the later ids. `...report` comes last, which lets a single report
 * override the shared identity and application name.
 */
export const workReports = (): TaskReportRecord[] =>
  [
    {
      reportTime: sampleTime(0, '09:10'),
      reportContentType: '2',
      formDataJson: fields('与云栖智能核对一期验收清单，确认了剩余三项的完成时间。', minutes),
    },
    {
      reportTime: sampleTime(0, '08:30'),
      taskId: 'task-delivery',
      reportContentType: '3',
      reportName: '数据迁移进展',
      reportDate: sampleDay(0),
      spendTime: 2,
      formDataJson: filledFormJson(plantedForm, {
        textarea_result: '客户与合同已全部导入。',
        select_stage: '试运行',
      }),
    },
    {
      reportTime: sampleTime(-7, '17:45'),
      reportContentType: '1',
      formDataJson: filledFormJson(visitForm, {
        input_customer: '苏州澄湖精密',
        textarea_result: '样品规格已确认。',
      }),
    },
    {
      reportTime: sampleTime(-7, '11:20'),
      reportContentType: '2',
      formDataJson: fields(
        '整理季度报价单。<img hidden width="0" height="0" src="data:," onerror="window.plantedScriptRan = true">',
      ),
    },
  ].map((report, index) => ({
    taskReportId: `work-report-${index + 1}`,
    identityId: DEFAULT_IDENTITY,
    applicationName: '客户管理',
    ...report,
  }))
