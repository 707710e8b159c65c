import { gatePassages } from '@simulator/data/community'
import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'

const notices = (title: string, route: string) =>
  `/quorixMobile/noticelist/mobile/${encodeURIComponent(title)}/${route}/menu-${route}/haveToken`

test('a notice that the user publishes appears in the list of notices', async ({ phone }) => {
  const form = await phone.launch('添加发布')
  await form.getByPlaceholder('请输入标题').fill('云栖智能签约')
  await tap(form, '请选择组织')
  await phone.screen.getByRole('checkbox', { name: '销售部' }).click()
  await tap(phone.screen, '确定')
  await form.locator('footer').getByRole('button', { name: '发布' }).click()
  await expect.poll(phone.depth).toBe(0)

  const ofCustomers = await phone.open(notices('客户动态', 'customer'))
  await tap(ofCustomers, '云栖智能签约')
  await see(ofCustomers, '详情')
  await phone.pressBack()
  await see(ofCustomers, '客户动态')

  const list = await phone.open(notices('通知公告', 'circular'))
  const last = list.getByText('关于使用电子签章的通知')
  await expect
    .poll(async () => {
      await list.locator('.notice-row').last().scrollIntoViewIfNeeded()
      return last.count()
    })
    .toBe(1)
  await last.click()
  await see(list, '供应商来函')
  await list.getByText('供应商来函').click()
  expect(await list.evaluate(() => 'wasAttacked' in window)).toBe(false)
})

test('only one person per household may leave the residential area each day', async ({ phone, backend }) => {
  const page = await phone.launch('业主出入')
  const before = backend.db(gatePassages).length
  await tapTwiceInPage(page.getByRole('button', { name: '出小区' }))
  const verdict = await phone.top('inoutresult')
  await see(verdict, '可以通行')
  await see(verdict, '出行记录')
  expect(backend.db(gatePassages)).toHaveLength(before + 1)

  const manual = await phone.open('/quorixMobile/yqfk/manualregistry')
  await manual.getByLabel('住宅编号').fill('3-2-501')
  await manual.getByLabel('证件号').click()
  await tap(manual, '刘思远')
  await tap(manual, '确定')
  await manual.getByLabel('出入类型').click()
  await tap(manual, '出小区')
  await tap(manual, '提交并查看是否允许通行')
  const refusal = await phone.top('manualinout')
  await see(refusal, '该户今日已有人员外出')
  await phone.pressBack()
  await expect.poll(() => manual.getByLabel('出行人员姓名').inputValue()).toBe('')
})

test('a user can follow a unit and share its business card', async ({ phone }) => {
  const card = await phone.launch('企业名片')
  await tap(card, '关注')
  await see(card, '取消关注')
  await tap(card, '分享名片')
  await tap(phone.screen, '打开链接')
  const shared = await phone.top('enterpriseCard?enterpriseId=unit-1')
  await see(shared, '取消关注')
  await tap(shared, '企业客服')
  await see(await phone.top('customerService'), '您好，很高兴为您服务！')

  const none = await phone.open('/quorixMobile/nativeload/enterpriseCard?enterpriseId=unit-3')
  await tap(none, '如何设置企业名片？')
  await see(none, '帮助中心')
  await phone.pressBack()
  await seeNo(none, '帮助中心')
  await see(none, '该企业还没有设置企业名片！')
})
