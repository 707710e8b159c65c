/*
 * Describes a customer form with validation rules, a card in two columns, a folded card and a name
 * check by the server. The cards are built first and joined in `list`, and the export combines
 * them with the plugin and a valid record. Rules and plugins find their fields by model, so a
 * renamed model must also be changed in `nameIsFree` and in `values`.
 */
import {
  fieldRequest,
  card,
  choiceOptions,
  DAY,
  field,
  inTwoColumns,
  MOBILE_NUMBER,
  SAVE,
  submitButton,
} from '../design'
import type { Sample } from '../samples'

const more = card(
  'grid_more',
  '商机',
  [
    field('numberrange_budget', '预算（万元）', { width: 320 }),
    field('daterange_purchase', '采购时间', { ...DAY, startPlaceholder: '最早', endPlaceholder: '最晚' }),
    field('quickreply_note', '跟进备注', {
      rows: 2,
      ...choiceOptions({ visit: '已上门拜访。', sample: '已寄出样品。', quote: '等待对方确认报价。' }),
    }),
  ],
  { showup: true },
)

/**
 * A pattern for web addresses that is often copied into forms. For some long texts, a browser would need
 * years to check this pattern. The form must detect such texts before it starts the check (see
 * `mayTakeLong`).
 */
const WEB_SITE = {
  pattern: '/^(https?:\\/\\/)?([\\da-z.-]+)\\.([a-z.]{2,6})([\\/\\w .-]*)*\\/?$/',
  message: '请填写网址',
  trigger: 'blur',
}

/**
 * `inTwoColumns` puts the larger half on the left: of the three contact fields, name and phone go
 * left and the email goes right. `defaultCollapse` is added to the finished card because it
 * belongs to the widget itself, while the last argument of `card` ends up in `options`.
 */
const list = [
  card('grid_company', '客户资料', [
    field('input_name', '客户名称', { required: true, placeholder: '营业执照上的全称' }),
    field('select_stage', '跟进阶段', {
      required: true,
      selectType: '2',
      ...choiceOptions({ lead: '初步接洽', quote: '方案报价', signed: '已签约' }),
    }),
    field('radio_source', '客户来源', {
      inline: true,
      ...choiceOptions({ referral: '老客户介绍', fair: '展会', web: '官网咨询' }),
    }),
    field('checkbox_needs', '意向产品', {
      inline: true,
      ...choiceOptions({ office: '办公设备', furniture: '办公家具', service: '技术服务' }),
    }),
    field('input_site', '官网', { rules: [WEB_SITE] }),
    field('rate_value', '重要程度', { defaultValue: 0 }),
  ]),
  inTwoColumns(
    card('grid_contact', '联系人', [
      field('input_contact', '姓名', { required: true, dataType: 'user' }),
      field('input_phone', '手机号', { required: true, dataType: 'phone', rules: [MOBILE_NUMBER] }),
      field('input_email', '邮箱', { rules: [{ type: 'email', message: '格式不正确', trigger: 'blur' }] }),
    ]),
  ),
  { ...more, defaultCollapse: true },
  submitButton('保存客户'),
]

/**
 * Sends the content of `input_name` as the parameter `name`. The "1" marks the response as a check
 * of the value.
 */
const nameIsFree = {
  id: 'nameIsFree',
  pluginType: '1',
  requestParams: [{ argName: 'name', bindKey: 'input_name' }],
  remoteInfo: fieldRequest('checkCustomerName', '1'),
}

/**
 * Choices are stored by key: "quote" is shown as 方案报价. Both ranges are objects with a start and an
 * end.
 */
export default {
  name: '客户登记',
  about: 'Rules, a folded card, and a check by the server: the name 恒通建材 is taken.',
  order: 20,
  definition: { list, config: { labelWidth: 80, dataSource: [SAVE], pluginList: [nameIsFree] } },
  values: {
    input_name: '杭州云帆智能装备制造股份有限公司滨江分公司',
    select_stage: 'quote',
    radio_source: 'fair',
    checkbox_needs: ['office', 'service'],
    input_site: 'www.yunfan.example',
    rate_value: 4,
    input_contact: '赵敏',
    input_phone: '13900000031',
    input_email: 'zhaomin@example.com',
    numberrange_budget: { rangeStart: '20', rangeEnd: '35' },
    daterange_purchase: { rangeStart: '2026-11-01', rangeEnd: '2026-12-15' },
    quickreply_note: '新厂区年底启用，希望先看样机。',
  },
} satisfies Sample
