import { expect } from 'vitest'
import { applyToJoin } from './driver/joinUnit'
import { see, seeNo, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'
import { agree, expectHomeOf, fill, signedOut, watchTraces } from './driver/signIn'

const UNIT = '杭州青竹文化有限公司'

async function register(phone: Phone, mobile: string, name: string) {
  await tap(await signedOut(phone), '去注册')
  let page = await phone.top('type=registry')
  await fill(page, '请输入手机', mobile)
  await tap(page, '获取验证码')
  await fill(page, '请输入短信验证码', '123456')
  await agree(page)
  await tap(page, '验证并继续')
  page = await phone.top('/mobileregister')
  await fill(page, '请输入您的姓名（必需填写）', name)
  await fill(page, '请设置密码', 'new-secret')
  await fill(page, '请再次输入密码', 'new-secret')
  await tap(page, '完成')
}

/** From the home of someone without a unit to the page that tells of the new one. */
async function createCompany(phone: Phone) {
  let page = await phone.top('/newuserhome/2')
  await page.getByRole('button', { name: /^创建单位/ }).click()
  await tap(page, '云部署')
  await page.getByRole('radio', { name: '华东云服务区' }).click()
  await tap(page, '下一步(1/2)')

  page = await phone.top('/createCompany')
  await fill(page, '请输入单位名称', UNIT)
  await page.getByLabel('所属行业').click()
  await tap(page, '商贸')
  await tap(page, '电子商务')
  await page.getByLabel('所在地区').click()
  await tap(page, '广东省')
  await tap(page, '东莞市')
  await see(page, '广东省 东莞市')
  await page.getByLabel('人员规模').click()
  await tap(page, '20-99人')
  await tap(page, '创建单位')
  await see(page, '单位创建成功')
  return page
}

/** Its first organisations come from a template. */
async function fillTree(phone: Phone) {
  const tree = await phone.open('/enterprise/organManager')
  await tap(tree, '我知道了')
  await tap(tree, '快速补全')
  await tap(await phone.top('/oneKeyAddOrgan'), '一键添加')
  await phone.top('/organManager')
  await see(tree, '市场营销部')
  return tree
}

test('a new user creates a company and lands in it, and nothing on the way holds its token', async ({
  phone,
  backend,
}) => {
  const expectNoSecrets = watchTraces(phone, 'Bearer[^"]*identity-new')
  await register(phone, '13900000009', '沈竹')
  const created = await createCompany(phone)
  await see(created, '广东省/东莞市')
  await expectNoSecrets()
  await tap(created, '进入单位')
  await expectHomeOf(phone, '沈竹')
  expect(await phone.user()).toMatchObject({ enterpriseName: UNIT, userType: '1' })
  const addresses = backend.requests.map(({ path, query }) => path + JSON.stringify(query))
  expect(addresses.filter((address) => address.includes('Bearer'))).toEqual([])

  const profile = await phone.open('/enterprise/companyManager')
  await tap(profile, '单位名称')
  await profile.getByLabel('编辑单位名称').last().fill(`${UNIT}（总部）`)
  await tap(profile, '确定')
  await see(profile, '修改成功')
  expect(backend.requestsTo('/modifyEnterprise').at(-1)?.body).toMatchObject({ cityName: '东莞市' })
})

test('a new company gets its tree and its members, and others find it and apply', async ({ phone }) => {
  await phone.signInAs('identity-hejing')
  await phone.open('/mobile/newuserhome/2')
  await tap(await createCompany(phone), '进入单位')
  await expectHomeOf(phone, '何静')

  const tree = await fillTree(phone)
  await tap(tree, '管理市场营销部')
  await tap(tree, '添加人员')
  const list = await phone.top('/joinMember')
  await fill(list, '请输入姓名', '钱小满')
  await fill(list, '请输入手机号', '13700000001')
  await tap(list, '保存')
  await phone.top('/organManager')
  await phone.pressBack()
  await seeNo(tree, '添加人员')
  await see(tree, '钱小满')

  await phone.signInAs('identity-xuning')
  await see(await applyToJoin(phone, '青竹', UNIT, '市场营销部'), '你的申请已提交')
  await see(await phone.open('/mobile/myApplyJoinList'), UNIT)
})
