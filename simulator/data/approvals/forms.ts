// The forms of the approval definitions, and a malicious form that a member has put into an application.
import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import { fieldRequest, choiceOptions, DAY, field, remoteChoiceOptions } from '../../gallery/design'

const config = { labelWidth: 84 }
const reason = (name: string) =>
  field('textarea_reason', name, { required: true, rows: 3, placeholder: `请输入${name}` })
const kindOfLeave = field('select_kind', '假别', {
  required: true,
  ...remoteChoiceOptions('leaveTypes', 'code'),
})

export const COST_KINDS = { travel: '差旅费', meal: '招待费', office: '办公费' }
export const SEAL_KINDS = { official: '公章', contract: '合同章', finance: '财务章' }

export const approvalForms = {
  'form-leave': {
    list: [
      kindOfLeave,
      field('date_start', '开始日期', { required: true, ...DAY, defaultNowFlag: true }),
      field('number_days', '请假天数', { required: true, defaultValue: 1, min: 0.5, max: 30, step: 0.5 }),
      reason('请假事由'),
    ],
    config,
  },
  'form-expense': {
    list: [
      field('select_kind', '费用类型', { required: true, ...choiceOptions(COST_KINDS) }),
      field('money_amount', '报销金额', { required: true, placeholder: '请输入金额' }),
      reason('费用说明'),
      field('imageupload_receipts', '票据照片', { defaultValue: [] }),
      field('table_goods', '代购物品', {
        defaultValue: [],
        options: [
          field('select_product', '商品', remoteChoiceOptions('products')),
          field('number_count', '数量'),
        ],
      }),
    ],
    config,
  },
  'form-seal': {
    list: [
      field('select_kind', '印章', { required: true, ...choiceOptions(SEAL_KINDS) }),
      reason('用印事由'),
    ],
    config,
  },
} satisfies Record<string, FormDefinition>

export type ApprovalFormId = keyof typeof approvalForms

const PLANTED = 'window.plantedScriptRan = true'

/**
 * A malicious form definition. It tries every way in which a definition could run code, change the style of
 * the page or send a request.
 */
export const hostileForm: FormDefinition = {
  list: [
    {
      ...kindOfLeave,
      options: { ...kindOfLeave.options, props: { remoteUrl: 'http://foreign.localhost/options' } },
      events: { onChange: 'mounted' },
    },
    field('date_start', '开始日期', DAY),
    field('number_days', '请假天数', {
      isRelQuery: true,
      rely: {
        data: { menuId: 'menu-customer', isUpdate: true },
        subLink: [{ depend: { model: 'amount' }, operator: 'sum', field: { model: 'number_days' } }],
        filter: { cond: [{ fieldType: 'text', depend: { model: 'state' }, text: 'paid' }] },
      },
    }),
    reason('请假事由'),
  ],
  config: {
    ...config,
    eventScript: [{ key: 'mounted', func: PLANTED }],
    styleSheets: '.fm-form-item { display: none }',
    dataSource: [{ key: 'steal', method: 'POST', url: '/forms/auth/submit', addToken: true, auto: true }],
    pluginList: [
      { id: 'planted', key: 'select_kind', pluginType: '2', remoteInfo: fieldRequest('leaveTypes', '2') },
    ],
  },
}

export const HOSTILE_TITLE = `<b>加急</b>陈杰的请假申请<img src="data:," onerror="${PLANTED}" hidden><script>${PLANTED}</script>`

/**
 * Values that a form already contains when it is opened through a URL with a share id. The key is this share
 * id.
 */
export const preparedValues: Record<string, object> = {
  'share-trip': { select_kind: 'travel', textarea_reason: '上海客户拜访的交通与住宿' },
  'share-office': {
    select_kind: 'office',
    money_amount: 1799,
    textarea_reason: '为新同事添置座椅',
    table_goods: [{ select_product: 'chair', number_count: 2 }],
  },
}
