import { customerAddress, customerLinkValue } from '@simulator/data/menus/customerRecords'
import { openForm, widget } from '@testing/form'
import { expect, it } from 'vitest'

it.each([{ isEdit: false }, { isEdit: true }, { isEdit: true, editRefreshFlag: true }])(
  'a link in a table row that a script adds keeps the values of the script, but replaces a 0: %j',
  async ({ isEdit, ...more }) => {
    const dynamicData = [
      { dynamicData: { value: 'input_address' }, formData: { value: '地址', type: 'input' } },
    ]
    const options = [widget('businessinput', '客户', { dynamicData, ...more }), widget('input', '地址')]
    const form = await openForm([widget('innerbusiness', '明细', { options })], { isEdit })
    const row = { 客户: customerLinkValue(1), delFlag: '0' }
    form.api.setData({ 明细: [row, { ...row, 地址: 0 }, { ...row, 地址: '约定的' }] })
    expect(await form.api.getData()).toMatchObject({
      明细: [{ 地址: customerAddress(1) }, { 地址: customerAddress(1) }, { 地址: '约定的' }],
    })
  },
)
