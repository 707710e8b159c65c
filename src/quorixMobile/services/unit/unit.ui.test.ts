import { serviceGroups } from '@simulator/data/customerService'
import { followedUnitIds } from '@simulator/world/follows'
import { chooseFiles, sampleFile } from '@testing/chooseFiles'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, seeToast, tap, typeInto } from '@testing/screen'
import { expect, test } from 'vitest'

const SETTINGS = '/customerservice'
const LOAD = 'getEnterpriseCustomGroup'
const SAVE = 'customer/group/save'

/** Selects or removes a person of the customer service. */
async function pickStaff(name: string) {
  ;[...document.querySelectorAll<HTMLElement>('.van-field')]
    .find(({ textContent }) => textContent.includes('客服人员'))
    ?.click()
  await tap(name)
  await tap('确定')
}

test('a double tap on 关注 (follow) follows a unit only once', async () => {
  const { backend, shell, open } = prepareMainModule()
  await open('/nativeload/enterpriseCard?enterpriseId=unit-4')
  await see('明德中学创办于')
  const follow = [...document.querySelectorAll('button')].find(
    ({ textContent }) => textContent.trim() === '关注',
  )
  follow?.click()
  follow?.click()
  await see('取消关注')
  expect(backend.requestsTo('/followEnterprise/')).toHaveLength(1)
  expect(followedUnitIds(backend.db, 'user-wangfang')).toContain('unit-4')

  await tap('分享名片')
  await eventually(() => expect(shell.sent('goToNativePage')).toHaveLength(1))
  const unit = {
    enterpriseId: 'unit-4',
    enterpriseName: '明德中学',
    enterpriseCategory: expect.anything() as string,
  }
  expect(shell.sent('goToNativePage')).toEqual([
    { type: '3', title: '企业名片', params: { shareType: '7', keywordValue: '企业名片', ...unit } },
  ])
})

test("shows a unit's card only after all its data have loaded", async () => {
  const { backend, open } = prepareMainModule()
  backend.failNext('getUserFollowEnterpriseFlag', 500)
  await open('/nativeload/enterpriseCard')
  await see('数据加载失败')
  await tap('重新加载')
  await see('关于我们')
  expect(backend.requestsTo('getEntepriseCardStyleH5')).toHaveLength(2)
})

test('only administrators see how to set up a customer service', async () => {
  const page = '/nativeload/customerService?enterpriseId=unit-3'
  await prepareMainModule('identity-liqiang').open(page)
  await see('该企业还没有设置企业客服！')
  expect(screenText()).not.toContain('如何设置')
  await prepareMainModule().open(page)
  await tap('如何设置企业企业客服？')
  await see('访客可以在企业名片里')
})

test.each(['/nativeload/enterpriseCard', '/nativeload/customerService'])(
  'a user who belongs to no unit is asked to join or create a unit: %s',
  async (page) => {
    await prepareMainModule('identity-xuning').open(page)
    await see('请先加入单位')
    await see('加入或创建单位')
  },
)

test.each([
  ['offline', '似乎已断开与互联网的链接'],
  [500, '服务器连接超时'],
] as const)('the customer service page says why it cannot be loaded: %s, "%s"', async (fault, text) => {
  const { backend, open } = prepareMainModule()
  backend.failNext('getCustomCardStyleH5', fault === 'offline' ? 'dropped' : fault)
  await open('/nativeload/customerService')
  await see(text)
})

test('adding a person to the customer service keeps the existing staff', async () => {
  const { backend, open } = prepareMainModule()
  backend.failNext(LOAD, 500)
  await open(SETTINGS)
  await see('重新加载')
  expect(screenText()).not.toContain('保存')
  await tap('重新加载')
  await eventually(() => expect([...document.querySelectorAll('textarea')].at(-1)?.value).toBe('张敏、李强'))
  await tap('编辑')
  await pickStaff('陈杰')
  await tap('保存')
  await see('编辑')
  const [group] = backend.db(serviceGroups)
  expect(JSON.parse(group?.identityListJson ?? '')).toMatchObject([
    { identityName: '张敏' },
    { identityName: '李强' },
    { identityId: 'identity-chenjie', userName: '陈杰' },
  ])
  expect(group).toMatchObject({ groupId: 'service-group-company', customMobile: '4008001234' })
})

test('the last person can be removed from the customer service', async () => {
  const { backend, open } = prepareMainModule()
  const group = backend.db(serviceGroups)[0]!
  group.identityListJson = JSON.stringify([{ identityId: 'identity-zhangmin', identityName: '张敏' }])
  await open(SETTINGS)
  await tap('编辑')
  await pickStaff('张敏')
  await tap('保存')
  await see('编辑')
  expect(JSON.parse(group.identityListJson)).toEqual([])
})

test('a field that another administrator has emptied is not filled in again by the next save', async () => {
  const { backend, shell, open } = prepareMainModule()
  const group = backend.db(serviceGroups)[0]!
  await open(SETTINGS)
  await see('编辑')
  delete group.customTime
  await tap('编辑')
  await typeInto('客服电话', '4003334444')
  await tap('保存')
  await see('编辑')
  expect(group).toMatchObject({ customMobile: '4003334444' })
  expect(group.customTime).toBeFalsy()
  await tap('返回')
  await eventually(() => expect(shell.sent('back')).toHaveLength(1))
})

test('if only the reload after a save fails, the user can leave without a question', async () => {
  const { backend, shell, open } = prepareMainModule()
  await open(SETTINGS)
  await tap('编辑')
  await typeInto('客服电话', '4003334444')
  backend.failNext(LOAD, 500)
  await tap('保存')
  await see('重新加载')
  expect(backend.db(serviceGroups)[0]?.customMobile).toBe('4003334444')
  await tap('返回')
  await eventually(() => expect(shell.sent('back')).toHaveLength(1))
})

test('after a failed load at 编辑 (edit), a slow retry cannot overwrite what the user types', async () => {
  const { backend, open } = prepareMainModule()
  await open(SETTINGS)
  await see('编辑')
  backend.failNext(LOAD, 500)
  await tap('编辑')
  await see('重新加载')
  holdNextResponse(LOAD)
  await tap('重新加载')
  await see('编辑')
  expect(screenText()).not.toContain('保存')
})

test('the user can leave while the settings of the customer service load after a tap on 编辑 (edit)', async () => {
  const { backend, shell, open } = prepareMainModule()
  await open(SETTINGS)
  await see('编辑')
  holdNextResponse(LOAD)
  await tap('编辑')
  await eventually(() => expect(backend.requestsTo(LOAD)).toHaveLength(2))
  await tap('返回')
  await eventually(() => expect(shell.sent('back')).toHaveLength(1))
})

test('a new customer service needs a name and a contact', async () => {
  const { backend, shell, open } = prepareMainModule('identity-sunyue')
  await open(SETTINGS)
  await tap('保存')
  await seeToast('请填写客服名称')
  await typeInto('客服名称', '远山客服')
  await tap('保存')
  await seeToast('请填写客服电话或选择客服人员')
  expect(backend.requestsTo(SAVE)).toEqual([])
  await typeInto('客服电话', '4001110000')
  backend.failNext(SAVE, 'lost')
  await tap('保存')
  await see('还没有收到结果')
  await tap('确认')
  await tap('保存')
  await tap('编辑')
  await typeInto('客服电话', '4001112222')
  await tap('保存')
  await eventually(() => expect(backend.requestsTo(SAVE)).toHaveLength(3))
  await see('编辑')
  const own = backend.db(serviceGroups).filter(({ enterpriseId }) => enterpriseId === 'unit-3')
  expect(own).toMatchObject([{ customName: '远山客服', customMobile: '4001112222' }])
  await tap('返回')
  expect(shell.sent('back')).toHaveLength(1)
})

test('the customer service is saved only after its picture has been uploaded', async () => {
  const { backend, open } = prepareMainModule()
  const staff = [{ identityId: 'identity-zhangmin', userName: '张敏', identityName: '张敏' }]
  Object.assign(backend.db(serviceGroups)[0]!, { identityListJson: staff })
  await open(SETTINGS)
  await tap('编辑')
  await chooseFiles('更换头像', sampleFile('refused.png'))
  await tap('保存')
  await see('refused.png添加失败。')
  expect(backend.requestsTo(SAVE)).toEqual([])

  const release = holdNextResponse(SAVE)
  await chooseFiles('更换头像', sampleFile('客服.png'))
  await tap('返回')
  await see('确认放弃当前编辑内容么')
  await tap('取消')
  await tap('保存')
  await eventually(() => expect(backend.requestsTo(SAVE)).toHaveLength(1))
  await release()
  expect(backend.requestsTo(SAVE)[0]?.body).toMatchObject({
    customPhoto: expect.stringContaining('upload-') as string,
    identityListJson: JSON.stringify(staff),
  })
})
