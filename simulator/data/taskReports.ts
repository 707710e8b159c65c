// The reports that colleagues have written about tasks. Each report is a record of a menu for reports.
import { sampleDay, sampleTime } from '../world/clock'
import { inTurn, type SampleRecord } from './menus/sampleMenu'
import { filledFormJson, plantedForm } from './workReports'

export const MANY_REPORTS_TASK = 'work-task-13'
export const FEW_REPORTS_TASK = 'work-task-12'

/**
 * How the reports of each menu are stored, by menu id. "1" is a form, "2" is a list of fields, and "3" is a
 * form with a name, a date and the time spent.
 */
export const reportContentTypes: Record<string, string | undefined> = {
  'menu-daily': '1',
  'menu-call': '2',
  'menu-weekly': '3',
}

type Row = [id: string, taskId: string, daysAgo: number, loginName: string, content: string]

const daily: Row[] = [
  ['fair-report-3', 'task-fair', 0, 'liqiang', '展位搭建图已经定稿，施工单位周四进场。'],
  ['fair-report-planted', 'task-fair', 1, 'chenjie', '演示设备到货六台，缺一台触控屏，供应商周五补发。'],
]

const weekly: Row[] = [
  [
    'fair-report-2',
    'task-fair',
    2,
    'zhangmin',
    '本周寄出邀请函 86 份，收到 23 家回执，其中 9 家约了现场洽谈。',
  ],
]

const calls: Row[] = [['fair-report-1', 'task-fair', 4, 'liqiang', '主办方确认了展位用电和网络，押金已付。']]

const FOLLOW_UPS = [
  '仓储部门试用第一周，入库登记比原来快了一半，希望增加扫码。',
  '与运营主管电话沟通，对方想先在两个网点推广。',
  '整理了 12 条使用反馈，已按优先级排给产品组。',
  '司机端的签收页面在旧手机上打开较慢，正在排查。',
  '现场培训了 18 位调度员，常见问题已写进手册。',
  '财务部门提出对账单需要按线路汇总，下周给方案。',
  '本周活跃用户 64 人，比上周多 11 人。',
]

const many = (name: string, taskId: string, count: number): Row[] =>
  Array.from({ length: count }, (_, index) => [
    `${name}-${count - index}`,
    taskId,
    1 + index,
    inTurn(['wangfang', 'liqiang', 'chenjie'], index),
    inTurn(FOLLOW_UPS, index),
  ])

const rows: Record<string, Row[] | undefined> = {
  'menu-daily': [
    ...daily,
    ...many('follow-up', MANY_REPORTS_TASK, 50),
    ...many('shift-report', FEW_REPORTS_TASK, 5),
  ],
  'menu-weekly': weekly,
  'menu-call': calls,
}

export const taskReports = (menuId: string): SampleRecord[] =>
  (rows[menuId] ?? []).map(([id, parentTaskId, daysAgo, loginName, content]) => ({
    id,
    parentTaskId,
    identityId: `identity-${loginName}`,
    createDate: sampleTime(-daysAgo, '17:40'),
    values: { textarea_content: content },
  }))

/**
 * The stored content of some reports, by report id. These reports were not written with the form of their
 * menu. The content of all other reports is created from their records.
 */
export const specialReportContents = (): Record<string, string | undefined> => ({
  'fair-report-planted': filledFormJson(plantedForm, {
    textarea_result: '演示设备到货六台，缺一台触控屏，供应商周五补发。',
    select_stage: '准备中',
  }),
  'fair-report-1': JSON.stringify([
    { key: '回访内容', value: '主办方确认了<b>展位用电</b>和网络，押金已付。', type: 'textarea' },
    { key: '下一步', value: '', type: 'textarea' },
    {
      key: '附件',
      value: JSON.stringify([{ id: 'document-minutes', name: '展会筹备会纪要.txt' }]),
      type: 'file',
    },
  ]),
})

export const reportDetails = (
  reportTime = '',
): { reportName: string; reportDate: string; spendTime: number } => ({
  reportName: '工作周报',
  reportDate: reportTime.slice(0, 10) || sampleDay(0),
  spendTime: 6,
})
