import { sampleTime } from '../../world/clock'
import { button, FLOW, flowButtons, plainButtons, buttonRequest } from './sampleButtons'
import { choices, form, widget } from './sampleForm'
import { column, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

export const flowStateNames: Record<string, string> = { '1': '待办', '2': '进行中', '3': '完成', '4': '挂起' }

const kinds = choices({ official: '公章', contract: '合同章', finance: '财务章' })
const states = choices(flowStateNames).map((state) => ({ ...state, businessStatus: state.value }))

const applications = [
  { title: '云栖智能年度服务合同', kind: 'contract', state: '1' },
  { title: '高新技术企业申报材料', kind: 'official', state: '2' },
  { title: '澄湖精密样品保密协议', kind: 'contract', state: '2' },
  { title: '第二季度银行询证函', kind: 'finance', state: '3' },
  { title: '办公楼续租补充协议', kind: 'contract', state: '4' },
  { title: '员工在职证明', kind: 'official', state: '3' },
]

const sealMenu: SampleMenu = {
  meta: {
    menuId: 'menu-seal',
    menuName: '用印申请',
    instantRoute: 'seal',
    labelType: '2',
    labelJson: JSON.stringify([
      { key: 'select_kind', value: '', name: '全部', checked: true, forbiddenList: [] },
      ...kinds.map(({ value, label }) => ({
        key: 'select_kind',
        value,
        name: label,
        forbiddenList: value === 'finance' ? [{ buttonId: '1099', position: '2' }] : [],
      })),
    ]),
    pageConfigJson: JSON.stringify({ formTitleConfig: { show: true, titleName: '申请内容', editBtn: true } }),
    attr: {
      statusKey: 'business_status',
      statusList: JSON.stringify(states),
      statusMapping: Object.fromEntries(states.map(({ value }) => [value, value])),
      statusModifyFlag: '0',
    },
  },
  titleKey: 'input_title',
  initializeUrl: buttonRequest('sealDefaults').h5RequestUrl,
  form: form([
    widget('input_title', '文件名称', { required: true, placeholder: '请输入文件名称' }),
    widget('select_kind', '印章', { required: true, options: kinds, showLabel: true, placeholder: '请选择' }),
    widget('number_copies', '份数', { min: 1, step: 1, defaultValue: 1 }),
    widget('input_keeper', '保管人', { defaultRemote: true, defaultRemoteType: 'keeper', disabled: true }),
    widget('textarea_reason', '用印事由', { placeholder: '请输入用印事由' }),
  ]),
  columns: [
    column('select_kind', '印章'),
    systemColumn('business_status', '状态'),
    systemColumn('identity_id', '申请人'),
    systemColumn('create_date', '申请时间'),
  ],
  buttons: {
    list: {
      ...plainButtons.list,
      listBatch: [button('1099', '催办', { buttonType: '2', bindRequestMethod: buttonRequest('notify') })],
    },
    detail: [
      button('1002', '编辑'),
      ...flowButtons,
      button('1017', '申请审批', FLOW),
      button('1008', '沟通'),
      button('1010', '分解'),
    ],
    create: [
      button('1004', '发起流程', { settings: { command: 'start' } }),
      button('1013', '发起审批'),
      button('1000', '存为草稿'),
      button('1011', '流程图'),
    ],
  },
}

const sealRecords = () =>
  applications.map(({ title, kind, state }, index) => ({
    id: `seal-${index + 1}`,
    businessStatus: state,
    taskId: state === '1' ? undefined : `task-seal-${index + 1}`,
    createDate: sampleTime(-2 * index, '09:20'),
    values: {
      input_title: title,
      select_kind: kind,
      number_copies: 2,
      input_keeper: '张敏',
      textarea_reason: '业务需要，文件已经部门负责人审阅。',
    },
  }))

export default [{ menu: sealMenu, records: sealRecords }] satisfies MenuSeed[]
