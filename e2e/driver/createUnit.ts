import { see, tap } from './journey'
import type { Phone } from './phone'
import { agree, fill, signedOut } from './signIn'

export const UNIT = '杭州青竹文化有限公司'

/** Signs out, and registers a new user with this mobile number. */
export async function register(phone: Phone, mobile: string, name: string) {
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

/**
 * Creates a company as a user who belongs to no unit yet. The user's home page must be open. Returns the page
 * that confirms the new company.
 */
export async function createCompany(phone: Phone) {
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
