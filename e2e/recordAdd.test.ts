import type { Backend } from '@simulator/gateways/backend'
import { liveRecordsOf } from '@simulator/gateways/records/recordStore'
import type { Frame, Request } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'

const NAME = '青岛远帆船务有限公司'
const VISITS = ['初次拜访', '方案演示']
const IN_DETAIL = '推送到汇集中心'

const field = (page: Frame, label: string) => page.getByLabel(label, { exact: true })

async function enterCustomer(page: Frame) {
  await field(page, '客户名称').fill(NAME)
  for (const [index, subject] of VISITS.entries()) {
    await tap(page, '新增拜访记录')
    await field(page, '拜访主题').nth(index).fill(subject)
  }
}

/** Returns the subjects of the visits, for each stored customer with this name. */
function storedVisits({ db }: Backend, name: string) {
  const visits = liveRecordsOf(db, 'menu-visit').toReversed()
  return liveRecordsOf(db, 'menu-customer')
    .filter(({ values }) => values.input_name === name)
    .map(({ id }) =>
      visits.filter(({ parentId }) => parentId === id).map(({ values }) => values.input_subject),
    )
}

for (const [entry, addTab] of [
  ['新增·页签', '新增'],
  ['新增·顶部页签', '创建客户'],
] as const)
  test(`a double tap on the save button saves a new customer only once (${entry})`, async ({
    phone,
    backend,
  }) => {
    const page = await phone.launch(entry)
    await enterCustomer(page)
    await tap(page, '列表')
    await see(page, '苏州澄湖')
    await tap(page, addTab)

    await page.getByRole('button', { name: '保存', exact: true }).dblclick({ delay: 100 })
    await see(page, NAME)
    expect(storedVisits(backend, NAME)).toEqual([VISITS])

    await tap(page, addTab)
    await see(page, '还没有数据')
    expect(await field(page, '客户名称').inputValue()).toBe('')
  })

test('saving a new customer scrolls to a required field that is empty', async ({ phone, backend }) => {
  const page = await phone.launch('新增·标题栏')
  await enterCustomer(page)
  await tap(page, '新增拜访记录')
  await see(page, '拜访记录3')
  await tap(page, '拜访记录')
  await tap(page, '保存并查看')
  await see(page, '拜访主题必须填写')
  const topOfField = async () => (await field(page, '拜访主题').last().boundingBox())?.y
  await expect.poll(topOfField).toBeLessThan(700)

  await tap(page, '删除')
  await tap(page, '保存并查看')
  await see(page, IN_DETAIL)
  expect(storedVisits(backend, NAME)).toEqual([VISITS])
  await tap(page, '返回')
  await expect.poll(phone.depth).toBe(0)
})

test('the form for a new customer keeps its input while there is no connection', async ({
  phone,
  backend,
}) => {
  const page = await phone.launch('新增·无框')
  await enterCustomer(page)
  await phone.set({ isOnline: false })
  // Waiting for the message alone is not enough. It may belong to an older request, while the save has not
  // been sent yet.
  const isSave = (request: Request) => request.url().includes('/business/save')
  await Promise.all([phone.screen.waitForEvent('requestfailed', isSave), tap(page, '保存')])
  await see(page, '您当前网络状态不佳，请稍后重试')

  await phone.set({ isOnline: true })
  await tap(page, '保存')
  await expect.poll(phone.depth).toBe(0)
  expect(storedVisits(backend, NAME)).toEqual([VISITS])
  expect(backend.requestsTo('/notify')).toHaveLength(1)
})

test("a double tap on a delete button removes only one of the new customer's visits", async ({ phone }) => {
  const page = await phone.launch('新增·标题栏')
  await enterCustomer(page)
  await tap(page, '新增拜访记录')
  await tapTwiceInPage(page.getByText('删除').first())
  expect(await field(page, '拜访主题').first().inputValue()).toBe(VISITS[1])

  await phone.pressBack()
  await see(page, '确认放弃当前编辑内容么')
  await tap(page, '确认')
  await expect.poll(phone.depth).toBe(0)
})

test('a user can add, find, edit and share a customer', async ({ phone, backend }) => {
  const RENAMED = '远帆航运集团'
  const page = await phone.launch('客户')

  // The server rejects the first attempt to save. The second one is sent with an expired token.
  await tap(page, '新增或分享')
  await tap(page, '新增客户')
  await enterCustomer(page)
  backend.failNext('/save', 'unsuccessful', { message: '今日新增已达上限' })
  await tap(page, '保存')
  await see(page, '今日新增已达上限')
  backend.expireTokens()
  await tap(page, '保存')
  await seeNo(page, '保存并查看')
  await see(page, NAME)

  backend.failNext('/es/query', 'late', { delay: 800 })
  const search = page.getByPlaceholder('请输入搜索关键词')
  await search.fill('远帆')
  await search.press('Enter')
  await expect.poll(() => page.locator('.record-row').count()).toBe(1)

  // While a record is being edited, the back button asks for a confirmation.
  await tap(page, NAME)
  await tap(page, '编辑')
  await field(page, '客户名称').fill(RENAMED)
  await phone.pressBack()
  await see(page, '确认放弃当前编辑内容么')
  await page.locator('.van-dialog__cancel').click()
  await seeNo(page, '确认放弃当前编辑内容么')
  backend.failNext('/save', 'late', { delay: 800 })
  await page.getByRole('button', { name: '保存', exact: true }).dblclick()
  await see(page, '发起流程')

  await tap(page, '更多')
  await tap(page, '设为重点')
  await tap(page, '确认')
  await page.locator('.wq-field', { hasText: '客户级别' }).getByText('重点').waitFor()

  await tap(page, '更多')
  await tap(page, '添加拜访')
  await field(page, '拜访主题').fill('签约')
  await tap(page, '保存')
  await seeNo(page, '拜访主题')

  await tap(page, '分享')
  await tap(phone.screen, '打开链接')
  await see(await phone.top('/erpformdetailsingle/'), RENAMED)
  await phone.pressBack()
  await expect.poll(phone.depth).toBe(1)

  await phone.pressBack()
  await seeNo(page, IN_DETAIL)
  await see(page, RENAMED)
  expect([storedVisits(backend, NAME), storedVisits(backend, RENAMED)]).toEqual([[], [[...VISITS, '签约']]])
  // The rejected attempt, the one with the expired token, its repetition, the edit, and the visit.
  expect(backend.requestsTo('/save')).toHaveLength(5)
})
