import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

test('the start pages of the small modules open', async ({ phone }) => {
  await phone.set({ theme: 'red' })
  for (const [path, text, color] of [
    ['/main/', '更多登录方式', '#D61D22'],
    ['/enterprise/MAIN', '机构管理', '#D61D22'],
    ['/mobile/mobile', 'welcome', '#D61D22'],
    ['/faceTrack/mobile', 'welcome', ''],
    ['/mobileAttendance/mobile', 'welcome', ''],
  ] as const) {
    const page = await phone.open(path)
    await see(page, text)
    const accent = await page.evaluate(() =>
      document.documentElement.style.getPropertyValue('--wq-common-color'),
    )
    expect(accent, path).toBe(color)
    await phone.pressBack()
  }
})

test('the production build contains no sign-in pages for developers', async ({ phone, lostPages }) => {
  for (const path of ['/enterprise/', '/mobile/login']) {
    await tap(await phone.open(path), '回到首页')
    await expect.poll(phone.depth).toBe(0)
  }
  const page = await phone.open('/main/nowhere')
  await tap(page, '回到首页')
  await see(page, '更多登录方式')
  expect(lostPages.splice(0)).toHaveLength(3)
})

test('the map on the about page opens the map of the native app', async ({ phone }) => {
  const page = await phone.launch('关于我们')
  await page.waitForLoadState()
  await page.getByAltText('在地图中查看').click()
  await expect.poll(phone.calls).toMatchObject([{ name: 'goToNativePage', payload: { type: '2' } }])
})

test('a page shows the person whom the user has selected on another page', async ({ phone }) => {
  const opener = await phone.launch('页面回传')
  await tap(opener, '负责人')
  await tap(await phone.top('/choose'), '李强')
  await expect.poll(phone.depth).toBe(1)
  await see(opener, '李强')

  await tap(opener, '负责人')
  const opened = await phone.top('/choose')
  // One of these texts comes from the query in the page's path, the other from the separate query of the
  // call.
  await see(opened, '选择负责人')
  await see(opened, '已选择')
  await phone.pressBack()
  await expect.poll(phone.depth).toBe(1)
  await see(opener, '李强')
})
