import type { Frame, Page } from 'playwright-core'
import { createCompany, register, UNIT } from './driver/createUnit'
import { see, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'
import { expectHomeOf, fill, signedOut, signInByPassword } from './driver/signIn'

const COLLEAGUE = '许宁'

/** The founder of the unit shares an invitation. The colleague who receives it applies to join. */
async function invite(phone: Phone) {
  await tap(await phone.launch('公司门户'), '邀请成员')
  await tap(await phone.top('/share'), '去邀请')
  await tap(phone.screen, '以受邀人的身份打开')
  const page = await phone.top('/invitejoin')
  await see(page, '沈竹邀请你加入')
  await tap(page, '所在部门')
  await tap(page, `选择${UNIT}`)
  await tap(page, '确定')
  await fill(page, '请填写工号', '1002')
  await tap(page, '接受邀请')
  await see(page, '申请已提交')
}

async function takeIn(phone: Phone) {
  const requests = await phone.open('/pieces/joinRequests')
  await tap(requests, `${COLLEAGUE}申请加入${UNIT}`)
  const page = await phone.top('/bindUser')
  await fill(page, '请填写邮箱', 'xuning@example.com')
  await tap(page, '完成')
  await phone.top('/joinRequests')
  await see(requests, '没有待审核的申请')
}

const PERSON_FIELD = { type: 'user', name: '负责人', key: 'owner', model: 'owner', options: {} }

async function openPersonField(phone: Phone, platform: string) {
  const page = await phone.open('/gallery/')
  await page.locator('#gallery-platform').selectOption(platform)
  await page.locator('#gallery-definition').fill(JSON.stringify({ list: [PERSON_FIELD] }))
  await page.locator('#gallery-open').click()
  return page
}

/** The different people pickers. Each function opens one of them and shows the organisation tree in it. */
const places: Record<string, (phone: Phone) => Promise<Frame | Page>> = {
  async 'a form on the phone'(phone) {
    const page = await openPersonField(phone, 'mobile')
    await page.getByRole('button', { name: '负责人 请选择' }).click()
    await tap(page, '组织机构')
    return page
  },
  async 'a form on the desktop'(phone) {
    const page = await openPersonField(phone, 'desktop')
    await tap(page, '添加人员')
    await tap(page, '组织机构')
    return page
  },
  async 'a picker without a form'(phone) {
    const page = await phone.open('/gallery/pickers/people')
    await tap(page, '组织机构')
    return page
  },
  async 'the members of a task'(phone) {
    const page = await phone.open('/quorixMobile/task/taskCreate')
    await tap(page, '成员')
    await tap(page, '组织机构')
    return page
  },
  async 'the next holder of an approval'(phone) {
    const route = 'approveforward/resource-forward/null/execution-1/haveToken'
    await tap(await phone.open(`/quorixMobile/${route}`), '请选择转交人')
    return phone.screen
  },
}

const TITLE = 'a new colleague appears in the directory and in every people picker'

// This journey needs more time, because it opens about twenty pages.
test(TITLE, { timeout: 240_000 }, async ({ phone }) => {
  await register(phone, '13900000009', '沈竹')
  await tap(await createCompany(phone), '进入单位')
  await expectHomeOf(phone, '沈竹')
  const { identityId = '' } = (await phone.user()) ?? {}
  await invite(phone)

  await phone.signInAs(identityId)
  await takeIn(phone)
  await tap(await phone.open('/mobile/enterpriselist'), '组织架构')
  await tap(await phone.top('/organmain'), COLLEAGUE)
  await see(await phone.top('/userdetail'), 'xuning@example.com')
  for (const open of Object.values(places)) {
    const page = await open(phone)
    await page.getByRole('checkbox', { name: COLLEAGUE }).click()
  }

  await signInByPassword(await signedOut(phone), 'xuning', '123456')
  await expectHomeOf(phone, COLLEAGUE)
  await see(phone.screen, UNIT)
})
