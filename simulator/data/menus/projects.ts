// A delivery project with a progress track and several lists of related records. Each list allows different
// actions: users can add, link, unlink or delete records.
import { sampleTime } from '../../world/clock'
import { componentOnlyMenu } from './journals'
import { button, plainButtons, RELATION } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const subjectMenu = (key: string, menuName: string): SampleMenu => ({
  meta: { menuId: `menu-${key}`, menuName, instantRoute: key },
  titleKey: 'input_subject',
  form: form([
    formTitle(menuName),
    widget('input_subject', '名称', { required: true, placeholder: '请输入名称' }),
    widget('textarea_note', '说明', { placeholder: '请输入说明' }),
  ]),
  columns: [
    column('textarea_note', '说明'),
    systemColumn('identity_id', '登记人'),
    systemColumn('create_date', '登记时间'),
  ],
  buttons: plainButtons,
})

/**
 * Creates a menu whose records can belong to the sample project. Only the first `linked` records belong to it
 * from the start. Users can link the other records to the project.
 */
function part(key: string, menuName: string, linked: number, notes: Record<string, string>): MenuSeed {
  const records = () =>
    Object.entries(notes).map(([input_subject, textarea_note], index) => ({
      id: `${key}-${index + 1}`,
      parentId: index < linked ? 'project-1' : undefined,
      createDate: sampleTime(-2 - 3 * index, '14:20'),
      values: { input_subject, textarea_note },
    }))
  return { menu: subjectMenu(key, menuName), records }
}

const parts = [
  part('milestone', '里程碑', 3, {
    完成数据迁移: '历史客户与合同全部导入',
    测试环境就绪: '账号已分发给各部门',
    需求确认: '双方签字',
  }),
  part('equipment', '现场设备', 2, {
    门禁一体机: '一楼大厅，共2台',
    会议室平板: '三楼东侧',
    考勤机: '',
    标签打印机: '库房备用',
  }),
  part('risk', '风险', 1, { 机房改造可能延期: '已请对方行政部每周同步进度' }),
  part('contract', '合同', 1, { 一期实施合同: '分三期付款', 年度维保合同: '验收后生效' }),
  part('change', '变更单', 0, {}),
  part('archive-file', '归档资料', 1, { 立项批复: '原件存于行政部' }),
]

const offers = {
  milestone: ['10003', '10006', '10007'],
  equipment: ['10002', '10003', '10006'],
  risk: ['10003', '10007'],
  contract: ['10002', '10006', '10007'],
  change: ['10003'],
  'archive-file': [],
}

const projectMenu: SampleMenu = {
  ...subjectMenu('project', '交付项目'),
  buttons: { ...plainButtons, detail: [...plainButtons.detail, button('302', '更多关联', RELATION)] },
  children: [
    { menuId: 'menu-track', group: '项目进展' },
    ...Object.entries(offers).map(([key, buttonIds]) => ({
      menuId: `menu-${key}`,
      group: '项目资料',
      buttonIds,
    })),
  ],
}

const projects = () => [
  {
    id: 'project-1',
    createDate: sampleTime(-14, '10:00'),
    values: { input_subject: '云栖智能一期交付', textarea_note: '上线客户管理与移动考勤，覆盖总部120人。' },
  },
  {
    id: 'project-2',
    createDate: sampleTime(-30, '15:10'),
    values: { input_subject: '明德中学智慧校园改造', textarea_note: '门禁、图书馆终端与一卡通。' },
  },
  {
    id: 'project-3',
    createDate: sampleTime(-45, '09:30'),
    values: { input_subject: '华川物流调度平台', textarea_note: '先在三个网点试点。' },
  },
]

export default [
  { menu: projectMenu, records: projects },
  componentOnlyMenu('track', '项目进度', 'FlowSteps'),
  ...parts,
] satisfies MenuSeed[]
