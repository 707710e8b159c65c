// Records that users fill in as one step of a task.
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import { sampleTime } from '../../world/clock'
import { button, plainButtons } from './sampleButtons'
import { choices, form, formTitle, widget } from './sampleForm'
import { column, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const acceptanceMenu: SampleMenu = {
  meta: { menuId: 'menu-acceptance', menuName: '验收单', instantRoute: 'acceptance' },
  titleKey: 'input_project',
  form: form([
    formTitle('项目验收'),
    widget('input_project', '验收项目', { required: true, placeholder: '请输入验收项目' }),
    widget('radio_result', '验收结论', {
      options: choices({ passed: '通过', rework: '需整改' }),
      showLabel: true,
      defaultValue: 'passed',
    }),
    widget('textarea_remark', '验收说明', { placeholder: '请输入验收说明' }),
  ]),
  columns: [
    column('input_project', '验收项目'),
    column('radio_result', '验收结论'),
    systemColumn('identity_id', '填写人'),
    systemColumn('create_date', '时间'),
  ],
  buttons: {
    ...plainButtons,
    create: [button('1001', '暂存'), button('1003', '转下一步'), button('1006', '提交验收')],
  },
}

/**
 * Two records that were created for the task "task-delivery". The first one is the task's own record, so it
 * has the same id as the task.
 */
const acceptanceRecords = () =>
  [
    { id: 'task-delivery', values: { input_project: '云栖智能一期交付', radio_result: 'passed' } },
    { id: 'acceptance-1', values: { input_project: '机房布线', radio_result: 'rework' } },
  ].map((record, index) => ({
    ...record,
    parentTaskId: 'task-delivery',
    createDate: sampleTime(-index, '14:00'),
  }))

/**
 * Values that the form already contains when it is opened through a URL with a share id. The key is this
 * share id.
 */
export const sharedValues: Record<string, FieldValues | undefined> = {
  'share-acceptance': { input_project: '澄湖精密样品验收' },
}

/**
 * Users can add a record while they report on a task. The form of the new record then already contains these
 * values from the task. The key is the id of the record's menu.
 */
export const taskDefaults: Record<string, FieldValues | undefined> = {
  'menu-visit': { input_subject: '交付回访', input_phone: '13800000000' },
}

export default [{ menu: acceptanceMenu, records: acceptanceRecords }] satisfies MenuSeed[]
