/*
 * Defines a project approval form with widgets that the desktop form supports, and a finished
 * record for it. The parts are a heading, a two-column card, a planning card and a rework card
 * that stays hidden until the evaluation reveals it. Besides its field values, the record has head
 * data such as serial number, creator and time.
 */
import { chosenPhrases } from '../../data/phrases'
import { card, choiceOptions, DAY, decoration, field, inTwoColumns, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * A choice is stored as the path of values from the top level down, for example living, then
 * canteen.
 */
const places = [
  { value: 'teaching', label: '教学区', children: [{ value: 'lab', label: '实验楼' }] },
  {
    value: 'living',
    label: '生活区',
    children: [
      { value: 'canteen', label: '食堂' },
      { value: 'dorm', label: '学生宿舍' },
    ],
  },
]

/**
 * A Vue template for the hours field, bound through dataModel. It shows working days of 8 hours,
 * rounded up: 40 hours give 5 days, 41 give 6, and an empty value counts as 0.
 */
const HOURS = `<el-slider v-model="dataModel" :max="200" :disabled="disabled" style="width: 260px" />
<span style="margin-left: 16px">约 {{ Math.ceil((dataModel || 0) / 8) }} 个工作日</span>`

/**
 * The el of the weekday field must equal the name under which startGallery registers the
 * component. The evaluation points to grid_repair, the name of a whole card and not of a single
 * field.
 */
const list = [
  decoration(
    'formtitle_head',
    { align: 'center', isShowCreaterAndCreateTimeAndPrimaryKey: true },
    '维修工程立项表',
  ),
  inTwoColumns(
    card('grid_project', '工程', [
      field('input_name', '工程名称', { required: true }),
      field('cascader_place', '地点', { options: places, clearable: true, placeholder: '请选择' }),
      field('date_start', '开工日期', { ...DAY, selectTodayAfter: true, todayAfterTime: '00:00' }),
      field('money_total', '预算'),
      field('number_people', '施工人数', { defaultValue: 4, min: 1 }),
      decoration('blank_budget', {}, '人均预算'),
    ]),
  ),
  card('grid_plan', '安排', [
    { ...field('custom_days', '施工日', { defaultValue: [] }), el: 'sample-weekdays' },
    field('component_hours', '工时', { defaultValue: 40, template: HOURS }),
    field('color_mark', '看板颜色', { defaultValue: '#ed7b2f' }),
    field('quickreply_opinion', '后勤处意见', choiceOptions({ yes: '同意立项。', quotes: '请附三家报价。' })),
    field('evaluate_check', '验收评价', { placeholder: '写下你的评价', bindColKey: 'grid_repair' }),
  ]),
  card('grid_repair', '返工', [field('textarea_repair', '返工内容', { rows: 2 })], { isHide: true }),
  submitButton('提交'),
]

/**
 * When a filled sample is chosen, recordHead is merged with the values, and a value with the same
 * key would win. The quick reply stores the full text, not the key yes. The 96 hours appear as 12
 * working days.
 */
export default {
  name: '工程立项',
  about:
    "What only the desktop form has: a title, a cascader, quick replies, the host's own content and designers' components. The evaluation's third icon shows a card.",
  order: 110,
  definition: { list, config: { labelWidth: 80, dataSource: [SAVE] } },
  recordHead: {
    business_serial_name: '立项编号',
    business_serial: 'XM-2026-0118',
    create_user: { userName: '张敏' },
    create_time: '2026-10-12 09:26:41',
  },
  values: {
    input_name: '食堂后厨排烟管道更换',
    cascader_place: ['living', 'canteen'],
    date_start: '2026-11-02',
    money_total: 48600,
    number_people: 6,
    custom_days: ['六', '日'],
    component_hours: 96,
    color_mark: '#07a35a',
    quickreply_opinion: '同意立项。',
    evaluate_check: { comment: chosenPhrases('细节到位'), content: '<p>接口处需补焊。</p>', more: true },
    textarea_repair: '二号灶台上方的接口漏烟，补焊后复验。',
  },
} satisfies Sample
