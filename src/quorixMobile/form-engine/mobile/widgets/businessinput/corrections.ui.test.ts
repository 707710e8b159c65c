import { customerLinkValue } from '@simulator/data/menus/customerRecords'
import { recordOf } from '@simulator/gateways/records/recordStore'
import { openForm, widget } from '@testing/form'
import { picker } from '@testing/recordPicker'
import { currentToastText, tap } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'

it('correcting a linked record does not replace a total that the form has calculated since then', async () => {
  const names = ['单价', '数量', '金额']
  const expressionArray = [
    { type: 'const', key: '单价' },
    { type: 'symbol', key: 'multiply' },
    { type: 'const', key: '数量' },
  ]
  const dynamicData = names.map((value) => ({ dynamicData: { value }, formData: { value, type: 'number' } }))
  const order = widget('businessinput', '订单', { dialogId: 'dialog-customer', dynamicData })
  const form = await openForm([order, ...names.map((name) => widget('number', name))], {
    config: { pluginList: [{ key: '金额', pluginType: '4', expressionArray }] },
  })
  const { values } = recordOf(form.backend.db, 'customer-1')
  Object.assign(values, { 单价: 10, 数量: 5, 金额: 50 })
  await picker.pick(form.itemOf('订单'), customerLinkValue(1).businessName)
  await form.fill('数量', '2')

  for (const price of [10, 11]) {
    Object.assign(values, { 单价: price, 金额: price * 5 })
    form.api.updateBusinessDataSource('订单', { id: 'customer-1', keywordValue: '新名' })
    expect(await form.api.getData()).toMatchObject({ 单价: price, 数量: 2, 金额: price * 2 })
  }
})

it('correcting a linked record does not replace a total that the user has entered', async () => {
  const rowsOf = { value: '明细', type: 'innerbusiness' }
  const order = widget('businessinput', '订单', {
    dialogId: 'dialog-customer',
    dynamicData: [{ dynamicData: rowsOf, formData: rowsOf }],
  })
  const lines = widget('innerbusiness', '明细', {
    options: [widget('number', '金额')],
    summaryDataList: [{ tableColumnModel: '金额', formColumnModel: '合计' }],
  })
  const form = await openForm([order, lines, widget('number', '合计')])
  await picker.open(form.itemOf('订单'))
  await picker.tick(customerLinkValue(1).businessName)
  // Added after the picker has loaded its records, because these do not contain the rows of tables.
  recordOf(form.backend.db, 'customer-1').values.明细 = [{ 金额: 60 }, { 金额: 40 }]
  await tap('确定')
  expect(await form.api.getData()).toMatchObject({ 合计: 100 })
  await form.fill('合计', '95')

  form.api.updateBusinessDataSource('订单', { id: 'customer-1', keywordValue: '新名' })
  expect(await form.api.getData()).toMatchObject({ 合计: 95 })
})

it.each<[string, (form: Awaited<ReturnType<typeof openForm>>) => unknown]>([
  ['this record cannot be loaded again', ({ backend }) => backend.failNext('/get/customer-1', 'dropped')],
  ['the form has become read-only', ({ props }) => (props.addorquery = 'query')],
])(
  'after a linked record was corrected, a form keeps its values without an error if %s',
  async (_, prepare) => {
    const dynamicData = [
      { dynamicData: { value: 'input_phone' }, formData: { value: '电话', type: 'input' } },
    ]
    const customer = widget('businessinput', '客户', { dialogId: 'dialog-customer', dynamicData })
    const form = await openForm([customer, widget('input', '电话')])
    await picker.pick(form.itemOf('客户'), customerLinkValue(1).businessName)
    const { 电话 } = await form.api.getData()
    recordOf(form.backend.db, 'customer-1').values.input_phone = '1'
    prepare(form)
    await flushPromises()
    form.api.updateBusinessDataSource('客户', { id: 'customer-1', keywordValue: '新名' })
    expect(await form.api.getData()).toMatchObject({ 客户: { businessName: '新名' }, 电话 })
    expect(await currentToastText()).toBe('')
  },
)
