import { productLinkValue, productValues } from '@simulator/data/menus/products'
import { copy } from '@simulator/data/menus/sampleLinks'
import { openForm, widget } from '@testing/form'
import { eventually, seeToast, tap } from '@testing/screen'
import { rowsOnScreen as rows } from '@testing/table'
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { WidgetOptions } from '../../../core/types'
import type { LiveTable } from '../../../runtime/rows/liveTable'
import type { RecordLink } from '../../../shared/recordLink/useRecordLink'

function open(lines: object[], link: WidgetOptions = {}, isEdit = false) {
  const product = widget('businessinput', '产品', {
    dialogId: 'dialog-product',
    multipleSelect: true,
    dynamicData: [copy('input_unit')],
    ...link,
  })
  const options = [product, widget('input', '单位', {}, { model: 'input_unit' })]
  const table = widget('innerbusiness', '明细', { options, showAdd: true, showCopy: true })
  return openForm([widget('input', '类别'), table], { value: { 明细: lines }, isEdit })
}

const tickOf = (number: number) => `选择${productValues(number).input_name}`

it('selected records are added as rows in the order of the taps', async () => {
  const stored = { businessId: 'line-1', delFlag: '0', 产品: productLinkValue(1), input_unit: '箱' }
  const deleted = { ...stored, businessId: 'line-2', delFlag: '1', 产品: productLinkValue(2) }
  const form = await open([stored, deleted], { validatorRepeatCheck: true }, true)
  await tap('批量选择产品')
  for (const number of [3, 1, 2]) await tap(tickOf(number))
  await tap('确定')

  expect((await form.api.getData()).明细).toMatchObject([
    stored,
    deleted,
    { delFlag: '0', 产品: productLinkValue(3), input_unit: '盒' },
    { delFlag: '0', 产品: productLinkValue(2), input_unit: '把' },
  ])
})

it('copying or moving a row keeps the values that the user has changed', async () => {
  const form = await open([{ delFlag: '0', 产品: productLinkValue(1) }])
  await eventually(() => expect(rows.inputOf('明细1', '单位').value).toBe('台'))
  await rows.type('明细1', '单位', '箱')
  await rows.choose('明细1', '复制到下一行')
  await rows.choose('明细1', '下移')

  expect((await form.api.getData()).明细).toMatchObject([{ input_unit: '箱' }, { input_unit: '箱' }])
})

it('the user cannot change a row to a record that another row already contains', async () => {
  const lines = [1, 2].map((number) => ({ delFlag: '0', 产品: productLinkValue(number) }))
  const form = await open(lines, { validatorRepeatCheck: true }, true)
  const table = form.api.getComponent('fm-明细') as LiveTable
  table.editData(0)
  const link = table.rowForm.editedCopy?.cells[0]?.logic as RecordLink
  const pick = (number: number) => link.dialogChange({} as BusinessRecord, productLinkValue(number))
  expect([2, 3, 1, 3].map(pick)).toEqual([false, true, false, true])

  await flushPromises()
  await form.fill('单位', '箱')
  await tap('保存')
  expect((await form.api.getData()).明细).toMatchObject([{ 产品: productLinkValue(3), input_unit: '箱' }, {}])
})

it('the user is told which field to fill in before selecting records', async () => {
  const fields = [
    { key: 'input_unit', value: 'input_unit', type: '2' },
    { key: 'select_kind', value: '类别', type: '3' },
  ]
  await open([], { filterData: { 'menu-product': { fields } } })
  await tap('批量选择产品')
  await seeToast('请先选择类别')
})
