// The records of the company's yearly goals, and the records of what was done to reach them. Each goal is
// also stored as a target (see `simulator/world/seeds/goals.ts`).
import { sampleTime } from '../../world/clock'
import { EMPTY_TARGET, goalRows } from '../../world/seeds/goals'
import { plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, inTurn, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const plainMenu = (key: string, menuName: string): SampleMenu => ({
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

const STEPS = ['电话沟通', '上门拜访', '方案演示', '报价确认', '合同评审']
const CUSTOMERS = ['云栖智能', '甬舟船舶', '翠微软件', '春晓花卉', '渤湾化工', '山城汽车', '中禾粮油']
const NOTES = ['对方认可整体方案，下周给答复。', '需要补充两个同行业案例。', '', '财务部门希望分期付款。']
const COLORS = ['#007aff', '#07a35a', '#ed7b2f']

const steps = (count: number, parentId: string) =>
  Array.from({ length: count }, (_, index) => ({
    id: `${parentId.replace('annual', 'goal-step')}-${count - index}`,
    parentId,
    identityId: inTurn(['identity-liqiang', 'identity-wangfang', 'identity-zhangmin'], index),
    createDate: sampleTime(-1 - index, `${10 + (index % 8)}:20`),
    color: inTurn(COLORS, index),
    values: {
      input_subject: `${inTurn(CUSTOMERS, index)}${inTurn(STEPS, index)}`,
      textarea_note: inTurn(NOTES, index),
    },
  }))

const goalMenu: SampleMenu = {
  ...plainMenu('annual', '年度目标'),
  children: ['goal-step', 'goal-budget'].map((key) => ({ menuId: `menu-${key}`, group: '目标资料' })),
  feedback: {
    '1': ['menu-comment'],
    '2': ['menu-summary'],
    '3': ['menu-trade-notice'],
    '4': ['menu-progress', 'menu-daily'],
    '5': ['menu-goal-step', 'menu-goal-budget'],
    '6': ['menu-dispatch'],
  },
}

/**
 * The menu to which the record of `EMPTY_TARGET` belongs. `EMPTY_TARGET` is the sample target without any
 * data, so this menu has no related menus (`children`).
 */
const draftMenu: SampleMenu = { ...plainMenu('annual-draft', '目标草案'), feedback: goalMenu.feedback }

const goalRecords = () =>
  goalRows.map(([input_subject], index) => ({
    id: `annual-${index + 1}`,
    createDate: sampleTime(-34 - 2 * index, '09:05'),
    values: { input_subject, textarea_note: '' },
  }))

const isDraft = ({ id }: { id: string }) => id.replace('annual', 'goal') === EMPTY_TARGET

export default [
  { menu: goalMenu, records: () => goalRecords().filter((record) => !isDraft(record)) },
  { menu: draftMenu, records: () => goalRecords().filter(isDraft) },
  {
    menu: plainMenu('goal-step', '行动记录'),
    records: () => [...steps(23, 'annual-1'), ...steps(6, 'annual-5')],
  },
  { menu: plainMenu('goal-budget', '费用预算') },
] satisfies MenuSeed[]
