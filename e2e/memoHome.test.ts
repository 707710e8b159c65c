import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

test('the user can collapse the calendar with a swipe', async ({ phone, startClockAt }) => {
  await startClockAt('2025-06-18 09:00:00')
  const home = await phone.launch('日程')
  await see(home, '销售部晨会')

  await home.getByLabel('2025-06-25').hover()
  await phone.screen.mouse.down()
  await home.getByLabel('2025-06-04').hover()
  await phone.screen.mouse.up()
  await home.getByLabel('2025-06-25').waitFor({ state: 'hidden' })
  await see(home, '2025年6月18日星期三')
  await seeNo(home, '(25周)')

  await tap(home, '时间轴')
  const scrolled = () => home.locator('.day-timeline .rows').evaluate((rows) => rows.scrollTop)
  await expect.poll(scrolled).toBe(8 * 50)
  await tap(home, '跳到14点')
  await expect.poll(scrolled).toBe(14 * 50)

  await tap(home, '16:00')
  await tap(home, '新建日程')
  await expect.poll(phone.depth).toBe(2)
  expect(await phone.sent('openFileOrPicture')).toMatchObject([
    { type: '2', fileUrl: expect.stringContaining('/#/addMemorandum/2025-6-18-16:00:00/') as string },
  ])
  await phone.top('/memorandum/index.html')
})
