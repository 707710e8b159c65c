import { customerLinkValue } from '@simulator/data/menus/customerRecords'
import { recordOf } from '@simulator/gateways/records/recordStore'
import { openForm, widget } from '@testing/form'
import { picker } from '@testing/recordPicker'
import { expect, it } from 'vitest'

it('after a linked record was corrected, a form shows the new name and keeps the total that it has calculated', async () => {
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

  Object.assign(values, { 数量: 6, 金额: 60 })
  form.api.updateBusinessDataSource('订单', { id: 'customer-1', keywordValue: '新名' })
  expect(await form.api.getData()).toMatchObject({ 订单: { businessName: '新名' }, 数量: 2, 金额: 20 })
})
