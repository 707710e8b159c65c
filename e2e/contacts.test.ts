import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'
import { fill } from './driver/signIn'

const UNITS = 'myLocalEnterpriseListuser-wangfang'
const CARDS = 'myNewCardList1user-wangfang'

type Entry = Record<string, unknown>
const storedList = async (phone: Phone, key: string) => ((await phone.stored())[key] ?? []) as Entry[]

test('an edit from the recent list outlives a later pin, and so do fields that nobody knows', async ({
  phone,
}) => {
  const home = await phone.launch('通讯录')
  await tap(home, '最近访问')
  await tap(home, '滨江花园业主群')
  const card = await phone.top('/contactAdd')
  await tap(card, '编辑')
  await fill(card, '请输入单位电话', '057112345678')
  await tap(card, '保存')
  await see(card, '修改成功')
  await phone.pressBack()

  await tap(home, '单位')
  await home.getByText('滨江花园业主群').first().click()
  await see(await phone.top('/contactAdd'), '057112345678')
  await phone.pressBack()

  const units = await storedList(phone, UNITS)
  expect(units.find(({ enterpriseName }) => enterpriseName === '滨江花园业主群')).toMatchObject({
    phoneNumber: '057112345678',
  })
  expect(units.find(({ enterpriseName }) => enterpriseName === '老街裁缝铺')).toMatchObject({
    enterpriseCategoryName: null,
    tags: ['裁缝', '干洗'],
  })
})

test('contacts are imported, saved to a file, and brought back after a loss', async ({ phone }) => {
  const home = await phone.launch('通讯录')
  const fromMenu = async (name: string) => {
    await home.getByRole('button', { name: '更多' }).click()
    await tap(home, name)
  }
  await fromMenu('导入')
  await tap(home, '从本地通讯录导入')
  await see(home, /已存在本地，无法重复导入/)
  const before = await storedList(phone, CARDS)
  expect(before).toHaveLength(39)

  await fromMenu('备份')
  await expect.poll(() => phone.sent('nativeDocumentSave')).toHaveLength(1)
  await phone.store(CARDS, [])
  await fromMenu('导入')
  await tap(home, '从备份文件中导入')
  await phone.screen.getByRole('button', { name: /通讯录备份/ }).click()
  await tap(home, '确认')
  await see(home, '数据恢复成功')
  expect(await storedList(phone, CARDS)).toEqual(before)
})
