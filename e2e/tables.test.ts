import { formSubmissions } from '@simulator/data/formLookups'
import { productValues } from '@simulator/data/menus/products'
import { liveRecordsOf } from '@simulator/gateways/records/recordStore'
import type { Frame, Locator } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'

const rowOf = (page: Frame, title: string) => page.getByRole('group', { name: title, exact: true })

const isOnScreen = (target: Locator) =>
  target.evaluate((element) => {
    const { top, bottom } = element.getBoundingClientRect()
    return top >= 0 && bottom <= innerHeight
  })

test('the form scrolls to an invalid table cell, even in a collapsed row', async ({ phone, backend }) => {
  const page = await phone.launch('表单样例')
  await page.getByLabel('Filled in').check()
  await tap(page, '差旅报销')
  await see(page, '费用1')
  await page.getByLabel('Filled in').evaluate(() => {
    const values = document.querySelector('#gallery-values') as HTMLTextAreaElement
    const stored = JSON.parse(values.value) as { table_costs: object[] }
    const [usual] = stored.table_costs
    stored.table_costs = Array.from({ length: 120 }, (_, at) =>
      at === 59 ? { ...usual, input_purpose: '', showtable: true } : { ...usual },
    )
    values.value = JSON.stringify(stored)
    values.dispatchEvent(new Event('input'))
  })
  await page.click('#gallery-open')
  await see(page, '5,520 元')
  expect(await rowOf(page, '费用60').count()).toBe(0)

  await tap(page, '提交报销')
  await see(page, '事由必须填写')
  const purpose = rowOf(page, '费用60').getByLabel('事由')
  await expect.poll(() => isOnScreen(purpose)).toBe(true)
  await expect.poll(() => page.locator('.wq-table__row').count()).toBeLessThan(25)

  await purpose.fill('返程车票')
  await tap(page, '提交报销')
  await see(page, '提交成功')
  expect(backend.db(formSubmissions)).toHaveProperty(
    '0.businessData.table_costs.59.input_purpose',
    '返程车票',
  )
})

test('a double tap on the add button adds only one row', async ({ phone }) => {
  const page = await phone.launch('表单样例')
  await page.getByLabel('Filled in').check()
  await tap(page, '差旅报销')
  await tapTwiceInPage(page.getByLabel('添加费用', { exact: true }))

  await see(page, '费用31')
  expect(await rowOf(page, '费用32').count()).toBe(0)
})

test('an order with several products can be saved and changed later', async ({ phone, backend }) => {
  const [chair, tea] = [productValues(2).input_name, productValues(3).input_name]
  const storedOrder = () => liveRecordsOf(backend.db, 'menu-order')[0]?.values
  async function confirmPick() {
    await tap(page, '确定')
    await seeNo(page, '已选择')
  }
  async function choose(row: string, entry: string) {
    await tap(page, `${row}的更多操作`)
    await tap(page, entry)
  }

  const page = await phone.launch('订单')
  await tap(page, '新增')
  await page.getByLabel('订单名称', { exact: true }).fill('会议室改造')
  await page.locator('[data-id=businessinput_customer] .wq-field').click()
  await tap(page, '选择苏州澄湖精密机械有限公司')
  await confirmPick()
  await see(page, '收货人1')

  await tap(page, '批量选择产品')
  await tap(page, `选择${tea}`)
  await tap(page, `选择${chair}`)
  await confirmPick()
  await see(page, '497 元')
  await rowOf(page, '明细2').getByLabel('单价（元）').fill('350')
  await choose('明细2', '复制到下一行')
  await rowOf(page, '明细3').getByLabel('数量').fill('4')
  await choose('明细3', '上移')
  await see(page, '1,878 元')
  await tap(page, '保存')
  await expect.poll(storedOrder).toMatchObject({
    money_total: 1878,
    innerbusiness_lines: [{ number_price: 128 }, { number_count: 4 }, { number_count: 1 }],
  })

  await seeNo(page, '批量选择产品')
  await tap(page, '会议室改造')
  await tap(page, '编辑')
  await tap(page, '删除明细1')
  await see(page, '1,750 元')
  await tap(page, '保存')
  await expect.poll(storedOrder).toMatchObject({
    money_total: 1750,
    innerbusiness_lines: [{ number_price: 350 }, { number_price: 350 }],
  })
})
