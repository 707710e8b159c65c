import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'
import { agree, expectHomeOf, fill, signedOut, watchTraces } from './driver/signIn'

const CODE = '123456'
const UNIT = '杭州青竹文化有限公司'

test('a new number registers, creates a company and lands in it; no address and no log line holds a token', async ({
  phone,
  backend,
}) => {
  const expectNoSecrets = watchTraces(phone, 'Bearer[^"]*identity-new')
  await tap(await signedOut(phone), '去注册')
  let page = await phone.top('type=registry')
  await fill(page, '请输入手机', '13900000009')
  await tap(page, '获取验证码')
  await fill(page, '请输入短信验证码', CODE)
  await agree(page)
  await tap(page, '验证并继续')
  page = await phone.top('/mobileregister')
  await fill(page, '请输入您的姓名（必需填写）', '沈竹')
  await fill(page, '请设置密码', 'new-secret')
  await fill(page, '请再次输入密码', 'new-secret')
  await tap(page, '完成')

  page = await phone.top('/newuserhome/2')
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
  await see(page, '广东省/东莞市')
  await expectNoSecrets()
  await tap(page, '进入单位')
  await expectHomeOf(phone, '沈竹')
  expect(await phone.user()).toMatchObject({ enterpriseName: UNIT, userType: '1' })

  page = await phone.open('/enterprise/companyManager')
  await tap(page, '单位名称')
  await page.getByLabel('编辑单位名称').last().fill('')
  await tap(page, '确定')
  await see(page, '请输入单位名称')
  await page.getByLabel('编辑单位名称').last().fill(`${UNIT}（总部）`)
  await tap(page, '确定')
  await see(page, '修改成功')
  expect(backend.requestsTo('/modifyEnterprise').at(-1)?.body).toMatchObject({
    cityName: '东莞市',
    districtName: '',
  })
})
