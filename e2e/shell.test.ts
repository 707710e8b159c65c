// Tests those functions of the simulated shell that pages depend on. It does not matter which page sends the
// calls, so most journeys use the not-found page.
import { homeRecords } from '@simulator/data/phoneRecords'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import type { ShellChannel, ShellRequests } from '@/common/bridge/protocol'
import { readJson } from '@/common/json'
import { see, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'

declare const NativeShellBridge: ShellChannel
/** All responses and messages that the page has received from the shell so far. */
declare const heard: unknown[]

type Call = { [Name in keyof ShellRequests]: [Name, ShellRequests[Name]] }[keyof ShellRequests]
const CUSTOM = 'myNativeCustomKey'

const ANY_PAGE = '/quorixMobile/404'
const nextPage = { tokenFlag: '1', localKey: 'quorixMobile', localUrl: 'index.html#/networkError' } as const

async function listenIn(page: Frame) {
  await see(page, '返回')
  await page.evaluate(() => {
    Object.assign(window, { heard: [] })
    NativeShellBridge.registerHandler('refreshH5Method', () => heard.push('refresh'))
  })
  const call = <Name extends keyof ShellRequests>(name: Name, payload: ShellRequests[Name]) =>
    page.evaluate((text) => {
      const call = JSON.parse(text) as { name: Name; payload: ShellRequests[Name] }
      NativeShellBridge.callHandler(call.name, call.payload, (answer) => heard.push(answer))
    }, JSON.stringify({ name, payload }))

  /**
   * Sends a call and returns the response, parsed if it is JSON. `meanwhile` is what the user does on the
   * native screen before the response arrives.
   */
  async function ask(...[name, payload, meanwhile]: [...Call, (() => Promise<unknown>)?]) {
    await page.evaluate(() => heard.splice(0))
    await call(name, payload)
    await meanwhile?.()
    await page.waitForFunction(() => heard.length, undefined, { polling: 20 })
    const answer = await page.evaluate(() => heard[0])
    return readJson(answer) ?? answer
  }
  return { heard: () => page.evaluate(() => heard), call, ask }
}

async function leaveScreen(phone: Phone, text: string) {
  await phone.screen.getByRole('dialog').getByText(text).first().waitFor()
  await phone.pressBack()
}

const accentOf = (page: Frame) =>
  page.evaluate(() => document.documentElement.style.getPropertyValue('--wq-common-color'))

test("a page uses the theme that is selected in the simulator's side panel", async ({ phone }) => {
  await phone.screen.setViewportSize({ width: 1440, height: 900 })
  const blue = await phone.launch('页面不存在')
  await expect.poll(() => accentOf(blue)).toBe('#007AFF')

  await phone.screen.getByLabel('Theme').selectOption('red')
  const red = await phone.top()
  await expect.poll(() => accentOf(red)).toBe('#D61D22')

  await tap(red, '返回')
  await expect.poll(phone.depth).toBe(0)
})

test('a web view returns its result to the web view that opened it', async ({ phone }) => {
  const first = await listenIn(await phone.open(ANY_PAGE))

  await first.call('gonextcontain', JSON.stringify(nextPage))
  await (await listenIn(await phone.top('/networkError'))).call('back', { refresh: '1' })
  await expect.poll(first.heard).toEqual(['{"refresh":"1"}', 'refresh'])

  const query = { localKey: 'quorixMobile', id: '7' }
  await first.call(CUSTOM, { type: 'nativeJump', path: nextPage.localUrl, query })
  await (await listenIn(await phone.top('id=7'))).call('back', { data: { organId: 'a' } })
  await expect.poll(async () => (await first.heard()).slice(2)).toEqual(['{"organId":"a"}', 'refresh'])

  await first.call('gonextcontain', nextPage)
  await (await listenIn(await phone.top('/networkError'))).call('back', { toRoot: '1' })
  await expect.poll(phone.depth).toBe(0)
})

test('each web view has its own session storage and its own history', async ({ phone }) => {
  const goTo = (page: Frame, hash: string) => page.evaluate((url) => history.pushState({}, '', url), hash)
  const draftOf = (page: Frame) => page.evaluate(() => sessionStorage.getItem('draft'))

  const first = await phone.open(ANY_PAGE)
  await see(first, '404')
  await first.evaluate(() => sessionStorage.setItem('draft', 'kept'))
  await goTo(first, '#/networkError')

  const second = await phone.open(ANY_PAGE)
  await see(second, '404')
  expect(await draftOf(second)).toBeNull()
  await goTo(second, '#/networkError')
  await tap(second, '返回')
  await expect.poll(phone.depth).toBe(1)

  await phone.pressBack()
  await phone.top('#/404')
  expect(await draftOf(first)).toBe('kept')
  await phone.pressBack()
  expect(await draftOf(await phone.open(ANY_PAGE))).toBeNull()
})

test('a native picker returns what the user has selected', async ({ phone }) => {
  const page = await listenIn(await phone.open(ANY_PAGE))

  await page.call('openDatePicker', { type: '1', title: '开始时间' })
  await tap(phone.screen, '取消')
  await page.call('jumpOrganization', { selectList: ['identity-liqiang'], singleFlag: '1' })
  await tap(phone.screen, '综合办公室')
  await tap(phone.screen, '张敏')
  await tap(phone.screen, '确定')
  await page.call('openDatePicker', { type: '1', title: '开始时间' })
  await see(phone.screen, '开始时间')
  await tap(phone.screen, '确定')

  await expect.poll(page.heard).toHaveLength(2)
  const [people, date] = (await page.heard()) as [string, string]
  expect(JSON.parse(people)).toMatchObject([{ id: 'identity-zhangmin', name: '张敏' }])
  expect(date).toMatch(/^\d{4}-\d\d-\d\d$/)
})

test('the page becomes shorter while the keyboard is open', async ({ phone }) => {
  for (const deviceType of ['android', 'ios'] as const) {
    await phone.set({ deviceType, hasSoftKeyboard: true })
    const page = await phone.open(ANY_PAGE)
    await see(page, '404')
    const height = () => page.locator('.app-root').evaluate((root) => root.clientHeight)

    await page.evaluate(() => document.body.prepend(document.createElement('input')))
    await page.locator('input').focus()
    await expect.poll(height).toBe(844 - 290)
    await phone.pressBack()
    await expect.poll(height).toBe(844)
    await phone.pressBack()
  }
})

test('the simulated shell also works for a page in a separate browser tab', async ({ tab, site }) => {
  await tab.goto(`${site.url}/quorixMobile/index.html#/404`)
  await expect.poll(() => accentOf(tab.mainFrame())).toBe('#007AFF')

  const page = await listenIn(tab.mainFrame())
  await page.call('goToNativePage', { type: '3', params: { shareType: '1', lu: '%2FnetworkError' } })
  const overlay = tab.frameLocator('iframe')
  await overlay.getByText('打开链接').click()
  await overlay.frameLocator('iframe').getByText('网络连接错误').waitFor()
})

test("a page can read the phone's contacts and store its own data on the phone", async ({ phone }) => {
  const page = await listenIn(await phone.open(ANY_PAGE))
  const copyData = { enterpriseData: [], otherCardData: [{ name: '孙悦' }], myCardData: [] }
  await page.call(CUSTOM, { type: 'nativeDocumentSave', copyData })
  await page.call(CUSTOM, { type: 'example', keyStr: 'example_save', query: { home: '1' } })

  const chooseBackup = () => phone.screen.getByRole('button', { name: '通讯录备份' }).click()
  expect(await page.ask(CUSTOM, { type: 'nativeDocumentImport' }, chooseBackup)).toEqual(copyData)

  const contact = expect.objectContaining({ name: '胡伟军', phone: ['13710000012'] }) as unknown
  const answers: [Call, unknown][] = [
    [[CUSTOM, { type: 'example', keyStr: 'example_to_ui' }], { home: '1' }],
    [[CUSTOM, { type: 'setStorage', key: 'draft', value: ['甲'] }], ''],
    [[CUSTOM, { type: 'getStorage', key: 'draft' }], ['甲']],
    [[CUSTOM, { type: 'clearStorage', key: 'draft' }], ''],
    [[CUSTOM, { type: 'getStorage', key: 'draft' }], ''],
    [[CUSTOM, { type: 'getContacts' }], expect.arrayContaining([contact])],
    [[CUSTOM, { type: 'getAddressBookData' }], expect.arrayContaining([contact])],
    [[CUSTOM, { type: 'openCamera' }], 'ok'],
    [['setExpandStyle', { type: '6' }], { state: '1', latitude: 30.2741, longitude: 120.1551 }],
    [['reload', { type: 'businessData' }], { businessData: homeRecords.businessData }],
    [['reload', { type: 'taskSummaryInfo' }], homeRecords.taskSummaryInfo],
    [['reload', { type: 'companySearchHistory' }], homeRecords.companySearchHistory],
  ]
  for (const [call, answer] of answers) expect(await page.ask(...call), JSON.stringify(call)).toEqual(answer)
})

test('a user can visit another unit as a guest', async ({ phone }) => {
  const page = await listenIn(await phone.open(ANY_PAGE))
  await page.ask(CUSTOM, { type: 'innerChangeEnterpriseForGuest', enterpriseId: 'unit-2' })
  const businessGatewayUrl = expect.stringContaining('unit2') as string
  expect(await page.ask('userInfo', '')).toMatchObject({
    loginInfo: { realName: '王芳', enterpriseId: 'unit-2', userType: '0', businessGatewayUrl },
  })
  await page.ask(CUSTOM, { type: 'innerChangeEnterprise', enterpriseId: 'unit-1' })
  expect(await page.ask('userInfo', '')).toMatchObject({
    loginInfo: { enterpriseId: 'unit-1', userType: '1' },
  })
})

test("pages can use the phone's microphone and camera", async ({ phone }) => {
  const frame = await phone.open(ANY_PAGE)
  const page = await listenIn(frame)

  const cancelled = await page.ask('recordMethod', null, () => leaveScreen(phone, '完成录音'))
  expect(cancelled).toEqual({ restult: '0', second: 0 })
  const recorded = await page.ask('recordMethod', null, () => tap(phone.screen, '完成录音'))
  expect(recorded).toMatchObject({ restult: '1', second: 1 })
  const { data: voiceData } = recorded as { data: string }
  const started = Date.now()
  await page.ask('recordMethod', { type: '1', voiceData })
  expect(Date.now() - started, 'an unreadable recording ends at once').toBeGreaterThan(900)

  const photo = await page.ask(CUSTOM, { type: 'openCamera', trackType: '1' }, () =>
    tap(phone.screen, '拍照'),
  )
  expect(atob(photo as string)).toContain('PNG')

  await frame.evaluate(() => NativeShellBridge.registerHandler('btnClickCall', (key) => heard.push(key)))
  await page.call('stpUI', {
    titleStr: '备忘',
    leftItems: [],
    rightItems: [{ keyValue: 'add', wordStr: '新建' }],
  })
  await tap(phone.screen, '新建')
  await expect.poll(page.heard).toContain('add')
})

test('a page that has opened a native screen is notified when the screen closes', async ({ phone }) => {
  const page = await listenIn(await phone.open(ANY_PAGE))
  const screens: [Call, string][] = [
    [['gonextcontain', { targetType: '7' }], '我的任务'],
    [['goToNativePage', { type: 4, orderId: 'order-7', paymentType: '1' }], '收银台'],
    [['jumpChatPageMethod', {}], '会话'],
    [['jumpAttendApplicationNativeKey', { definitionId: '7', definitionCode: 'leave' }], '考勤申请'],
    [['downLoadPageMethod', { fileName: '合同.pdf', fileId: '7', linkStr: '' }], '合同.pdf'],
    [['openFileOrPicture', { type: '1', fileUrl: 'contract.pdf' }], 'contract.pdf'],
    [[CUSTOM, { type: 'TaskApproval', taskId: 'task-7' }], '任务审批'],
    [[CUSTOM, { type: 'singleChat', userName: '孙悦' }], '孙悦'],
    [[CUSTOM, { type: 'OuterUserApply', applyId: '7' }], '加入申请'],
  ]
  for (const [call, text] of screens) {
    await page.ask(...call, () => leaveScreen(phone, text))
    expect(await phone.depth()).toBe(1)
  }
})
