import { ensureUnitMember } from '@simulator/world/membership'
import { expect } from 'vitest'
import type { ShellChannel } from '@/common/bridge/protocol'
import { applyToJoin } from './driver/joinUnit'
import { see, tap, test } from './driver/journey'
import { PATIENCE_MS } from './driver/phone'

declare const NativeShellBridge: ShellChannel

test('a user can join a unit immediately if the unit needs no approval', async ({ phone, backend }) => {
  await phone.signInAs('identity-xuning')
  const page = await applyToJoin(phone, '远山', '远山贸易有限公司', '外贸部')
  await see(page, '你已成功加入远山贸易有限公司，现在你可以进入单位了')
  await see(page, '全职')
  await tap(page, '进入工作台')

  await expect.poll(phone.user, { timeout: PATIENCE_MS }).toMatchObject({ enterpriseId: 'unit-3' })
  await see(await phone.open('/mobile/myApplyJoinList'), '已通过')
  // The token may only be sent to the unit in a header, never in a URL.
  const addresses = backend.requests.map(({ path, query }) => path + JSON.stringify(query))
  expect(addresses.filter((address) => address.includes('Bearer'))).toEqual([])
})

test('a user can accept an invitation to join an organisation', async ({ phone }) => {
  const sender = await phone.open('/mobile/myApplyJoinList')
  await see(sender, '审核中')
  await sender.evaluate(() => {
    const place = { enterpriseId: 'unit-1', enterpriseName: '青禾科技有限公司' }
    const organ = { organId: 'organ-product', organName: '产品研发部' }
    const params = { shareType: '3', ...place, ...organ } as const
    NativeShellBridge.callHandler('goToNativePage', { type: '3', params })
  })
  await tap(phone.screen, '以受邀人的身份打开')

  const page = await phone.top('/invitejoin')
  await see(page, '王芳邀请你加入')
  await see(page, '产品研发部')
  await tap(page, '合作伙伴')
  await tap(page, '接受邀请')
  await see(page, '申请已提交')
})

test('a user can switch to a unit after being accepted as a member', async ({ phone, backend }) => {
  ensureUnitMember(backend.db, { userId: 'user-xuning', enterpriseId: 'unit-2' })
  await phone.signInAs('identity-xuning')
  const units = await phone.open('/mobile/enterpriselist')
  await see(units, '校友档案')
  await tap(units, '明德中学校友会')
  await see(phone.screen, /^明德中学校友会/)
  expect(await phone.user()).toMatchObject({ enterpriseId: 'unit-2', realName: '许宁' })
})
