// The work journal, and the menus for work reports. Below each journal record, users see the tasks and
// reports of a day and of a week.
import { sampleDay, sampleTime } from '../../world/clock'
import { button, plainButtons, RELATION } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const DAY = 'date_dailyWorkTime'
const WEEK = 'date_weekWorkTime'

const noteMenu = (menuId: string, menuName: string): SampleMenu => ({
  meta: { menuId, menuName, instantRoute: 'work' },
  titleKey: 'textarea_content',
  form: form([widget('textarea_content', '内容', { required: true, placeholder: `请输入${menuName}内容` })]),
  columns: [systemColumn('create_date', '登记时间')],
  buttons: plainButtons,
})

/**
 * Creates a menu that shows a component instead of records, for example the tasks of one day. `fieldOfParent`
 * is the field of the parent record that says what to show, for example the date.
 */
export const componentOnlyMenu = (
  key: string,
  menuName: string,
  component: string,
  fieldOfParent?: string,
): MenuSeed => ({
  menu: {
    ...noteMenu(`menu-${key}`, menuName),
    component: {
      componentName: menuName,
      componentArgs: JSON.stringify(fieldOfParent ? [{ key: fieldOfParent }] : []),
      timerTriggerFlag: fieldOfParent ? '1' : '0',
      wqspApplicationLinkResourceMeta: { linkResouceUrl: component },
    },
  },
})

const components = [
  componentOnlyMenu('day-work', '当日工作', 'TodayWork', DAY),
  componentOnlyMenu('day-tasks', '当日任务', 'TaskStatistic', DAY),
  componentOnlyMenu('week-count', '本周统计', 'WeekWorkCount', WEEK),
  componentOnlyMenu('week-work', '本周工作', 'WeekWork', WEEK),
]

export const reportMenus = Object.entries({
  note: '工作记录',
  call: '电话回访',
  meeting: '会议纪要',
  trip: '出差记录',
  training: '培训记录',
  problem: '问题反馈',
  study: '学习心得',
}).map(([key, name]) => noteMenu(`menu-work-${key}`, name))

const day = (model: string, name: string) =>
  widget(model, name, {
    type: 'date',
    format: 'yyyy-MM-dd',
    valueFormat: 'yyyy-MM-dd',
    placeholder: '请选择日期',
  })

const journalMenu: SampleMenu = {
  meta: { menuId: 'menu-journal', menuName: '工作日志', instantRoute: 'journal' },
  titleKey: 'input_subject',
  form: form([
    formTitle('工作日志'),
    widget('input_subject', '标题', { required: true, placeholder: '请输入标题' }),
    day(DAY, '日报日期'),
    day(WEEK, '周报日期'),
  ]),
  columns: [column(DAY, '日报日期'), column(WEEK, '周报日期')],
  buttons: {
    ...plainButtons,
    detail: [
      ...plainButtons.detail,
      button('2001', '添加记录', { ...RELATION, settings: { menuId: 'menu-work-note' } }),
    ],
    create: [...plainButtons.create, button('1001', '保存并查看')],
  },
  children: components.map(({ menu }) => ({ menuId: menu.meta.menuId, group: '日常工作' })),
  thirdComponentId: 'menu-day-work',
}

const journals = () => [
  {
    id: 'journal-1',
    createDate: sampleTime(0, '08:40'),
    values: { input_subject: '今日安排与上周回顾', [DAY]: sampleDay(0), [WEEK]: sampleDay(-7) },
  },
]

export default [
  { menu: journalMenu, records: journals },
  ...components,
  ...reportMenus.map((menu) => ({ menu })),
] satisfies MenuSeed[]
