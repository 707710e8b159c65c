import { customerAddress, customerLinkValue } from '@simulator/data/menus/customerRecords'
import { productLinkValue, productValues } from '@simulator/data/menus/products'
import { recordOf } from '@simulator/gateways/records/recordStore'
import type { Frame, Locator } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

const field = (place: Frame | Locator, label: string) => place.getByLabel(label, { exact: true })
const link = (place: Frame | Locator, label: string) =>
  place.getByRole('button', { name: new RegExp(`^${label} `) })
const holds = (input: Locator, text: string) =>
  expect.poll(() => input.inputValue(), { timeout: 15_000 }).toBe(text)

test('selecting a product in one table row does not change the other rows', async ({ phone }) => {
  const page = await phone.launch('配送计划')
  const row = (number: number) => page.getByRole('group', { name: `配送点${number}`, exact: true })
  await holds(field(row(2), '产品编号'), productValues(2).input_code)

  await link(row(2), '产品').click()
  await tap(page, `选择${productLinkValue(4).businessName}`)
  await phone.pressBack()
  await seeNo(page, '产品选择')
  await holds(field(row(2), '产品编号'), productValues(2).input_code)

  await link(row(2), '产品').click()
  await tap(page, '商务礼品')
  await seeNo(page, `已选择：${productLinkValue(4).businessName}`)
  await tap(page, `选择${productLinkValue(7).businessName}`)
  await tap(page, '确定')
  await holds(field(row(2), '产品编号'), productValues(7).input_code)
  for (const number of [1, 3]) await holds(field(row(number), '产品编号'), productValues(number).input_code)
})

test('the user can return to the form if a picker does not load', async ({ phone, backend }) => {
  const page = await phone.launch('新增订单')
  await field(page, '收货地址').fill('青岛市港青路7号')
  backend.failNext('getDialogDetailsById', 'late', { delay: 600_000 })
  await link(page, '客户').click()
  await tap(page, '取消')
  await holds(field(page, '收货地址'), '青岛市港青路7号')
  await link(page, '客户').click()
  await see(page, '客户选择')
})

test('the user can add a new customer while filling in an order', async ({ phone }) => {
  const page = await phone.launch('新增订单')
  await link(page, '客户').click()
  await see(page, '客户选择')
  await tap(page, '新增')
  await field(page, '客户名称').fill('青岛远帆船务有限公司')
  await field(page, '地址').fill('青岛市港青路7号')
  await tap(page, '保存')

  await tap(page, '选择青岛远帆船务有限公司')
  await tap(page, '确定')
  await holds(field(page, '收货地址'), '青岛市港青路7号')
})

test('an order shows the new name of a renamed customer', async ({ phone, backend }) => {
  const stored = recordOf(backend.db, 'order-1').values.input_address as string
  const page = await phone.launch('订单详情')
  await see(page, stored)
  await tap(page, customerLinkValue(1).businessName)
  await see(page, customerAddress(1))
  await tap(page, '编辑')
  await field(page, '客户名称').fill('杭州云栖数智集团')
  await tap(page, '保存')
  await field(page, '客户名称').waitFor({ state: 'detached' })
  await phone.pressBack()
  await seeNo(page, customerAddress(1))
  await see(page, '杭州云栖数智集团')

  await tap(page, '编辑')
  await holds(field(page, '收货地址'), stored)
})
