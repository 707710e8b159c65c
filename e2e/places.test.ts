// Tests fields that need a real browser: the map, the frame with an external page, and the back button in
// pickers.
import { DEVICE_POSITION, storedPlace } from '@simulator/data/places'
import { recordOf } from '@simulator/gateways/records/recordStore'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'

const openPicker = (page: Frame, model: string) =>
  page.locator(`[data-id=${model}] .wq-field__control`).click()

test("a repair order stores the phone's position and the selected machine", async ({ phone, backend }) => {
  const page = await phone.launch('新增工单')
  await see(page, '浙江省杭州市西湖区文三路88号')
  await page.getByLabel('故障描述', { exact: true }).fill('水泵异响')

  await openPicker(page, 'thirdPlugins_device')
  const external = page.frameLocator('iframe')
  await external.getByText('消防水泵').waitFor()
  // The page gets no token, because its URL does not begin with https, and it is not one of our own pages.
  expect(await page.getAttribute('iframe', 'src')).toMatch(/\/picker\/devices$/)
  await page.evaluate(() => {
    const frame = document.querySelector('iframe') as HTMLIFrameElement
    const data = { businessId: 'forged', businessName: '伪造' }
    dispatchEvent(new MessageEvent('message', { data, source: window, origin: new URL(frame.src).origin }))
    dispatchEvent(
      new MessageEvent('message', { data, source: frame.contentWindow, origin: 'https://other.test' }),
    )
  })
  // A panel ignores taps while it slides in. Playwright does not notice this for elements inside the panel's
  // frame, so the test has to wait.
  await page.locator('[class*=enter-active]').first().waitFor({ state: 'detached' })
  await page.locator('iframe').hover()
  await external.getByText('消防水泵').click()
  await page.locator('iframe').waitFor({ state: 'detached' })

  await openPicker(page, 'provinceCityArea_region')
  await tapTwiceInPage(page.getByRole('radio', { name: '浙江省' }))
  for (const name of ['杭州市', '西湖区']) await page.getByRole('radio', { name }).click()
  await seeNo(page, '请选择所在地区')
  await tap(page, '保存')

  await expect.poll(() => backend.requestsTo('/business/save')).toHaveLength(1)
  const { businessData } = backend.requestsTo('/business/save')[0]?.body as { businessData: object }
  expect(businessData).toMatchObject({
    thirdPlugins_device: { businessId: 'device-301', businessName: '消防水泵' },
    provinceCityArea_region: { value: ['330000', '330100', '330106'] },
    baiduMap_site: DEVICE_POSITION,
    board_boards: [{ boardId: 'board-repair' }],
  })
})

test('the user can type an address if the map fails to load', async ({ phone, backend }) => {
  backend.failNext('/map/api', 'badGateway')
  const page = await phone.launch('编辑工单')
  const place = page.getByLabel('现场位置', { exact: true })
  await see(page, '地图加载失败，点击重试')
  await place.fill('华川物流园东门')
  await tap(page, '地图加载失败，点击重试')
  await page.getByLabel('地图', { exact: true }).getByText('华川物流园东门').waitFor()

  const pickers = [
    'thirdPlugins_device',
    'provinceCityArea_region',
    'enterprise_contractors',
    'businessgroup_teams',
    'board_boards',
    'applicationSelect_links',
  ]
  for (const model of pickers) {
    await openPicker(page, model)
    const popup = page.locator('.van-popup').filter({ visible: true })
    await popup.waitFor()
    await expect.poll(() => popup.getAttribute('class')).not.toContain('-enter-')
    await phone.pressBack()
    await popup.waitFor({ state: 'hidden' })
  }

  await tap(page, '保存')
  await expect
    .poll(() => recordOf(backend.db, 'repair-1').values.baiduMap_site)
    .toEqual({ ...storedPlace('华川物流园'), locationName: '华川物流园东门' })
})

test('the back button closes a picker, not the whole form', async ({ phone }) => {
  const page = await phone.launch('新增工单')
  await openPicker(page, 'businessgroup_teams')
  await page.getByRole('checkbox', { name: '暖通班组' }).click()
  await page.getByRole('checkbox', { name: '暖通班组', checked: true }).waitFor()
  await phone.pressBack()
  await seeNo(page, '外协单位')
  await see(page, '暖通班组')
  await phone.pressBack()
  await see(page, '确认放弃当前编辑内容么')
})

test('the script of the map service is only loaded when the user opens a map', async ({ phone, backend }) => {
  const page = await phone.launch('工单详情')
  await see(page, '华川物流园')
  expect(backend.requestsTo('/map/')).toEqual([])
  await tap(page, '查看地图')
  await page.getByLabel('关闭标注').waitFor()
})
