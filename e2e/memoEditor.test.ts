import type { Backend } from '@simulator/gateways/backend'
import { memosOfUnit } from '@simulator/gateways/memos/memoStore'
import { startDays } from '@simulator/gateways/memos/series'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { moment } from '@/common/time/moment'
import { see, seeNo, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'
import { tapAtRest } from './driver/tapAtRest'

const PICTURE =
  '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9" fill="teal"/></svg>'

const memoNamed = (backend: Backend, title: string) =>
  memosOfUnit(backend.db).find(({ base }) => base.titleName === title)!

/** Saves the memo, and waits until the editor has closed and the memo home is visible. */
async function finish(phone: Phone, editor: Frame) {
  await tapAtRest(editor, '完成')
  await expect.poll(phone.depth).toBe(1)
}

test('a weekly memo can be changed for one day or for all days', async ({ phone, backend, startClockAt }) => {
  await startClockAt('2025-05-14 09:00:00')
  const home = await phone.launch('日程')
  await see(home, '销售部晨会')
  await tap(home, '时间轴')
  // Both taps are sent inside the page. On a busy machine, two real taps would be too slow for a double tap.
  await home.getByRole('button', { name: '16:00', exact: true }).evaluate((hour) => {
    for (const type of ['touchstart', 'touchend', 'touchstart', 'touchend'])
      hour.dispatchEvent(new Event(type))
  })

  let editor = await phone.top('/addMemorandum/')
  await editor.getByLabel('标题').fill('产品周会')
  await editor.getByLabel('描述').fill('先过上周的遗留问题')
  await tapAtRest(editor, '选择标签', '会议', '保存')
  await tapAtRest(editor, '重复周期', '永不重复', '每周', '重复时间', '周三', '确定')
  await tapAtRest(editor, '结束方式', '截止日期', '结束时间', '06月', '15日', '确认', '确定')
  await see(editor, /每周的周三重复, 2025-06-15 .*以后结束/)

  backend.failNext('/upload/stream', 500)
  const chooser = phone.screen.waitForEvent('filechooser')
  await tapAtRest(editor, '图片', '从相册中选择')
  await (
    await chooser
  ).setFiles({ name: '白板.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(PICTURE) })
  await tapAtRest(editor, '刷新')
  await editor.getByLabel('重新上传白板.svg').click()
  await editor.getByAltText('白板.svg').waitFor()
  await tapAtRest(editor, '语音')
  await tap(phone.screen, '完成录音')
  await see(editor, '1"')

  backend.failNext('/saveFast', 'lost')
  await tapAtRest(editor, '完成')
  await see(editor, '还没有收到结果')
  await tapAtRest(editor, '确认')
  await finish(phone, editor)
  await see(home, '产品周会')

  const series = memoNamed(backend, '产品周会')
  const days = () => startDays(series, moment('2025-12-31'))
  expect(days()).toEqual(['2025-05-14', '2025-05-21', '2025-05-28', '2025-06-04', '2025-06-11'])
  expect(series).toMatchObject({ labelIds: ['memo-label-meeting'], images: [{ imgName: '白板.svg' }] })
  const { content } = series.base
  expect(content).toMatch(/^先过上周的遗留问题<div><div .*wq-audio-container/)

  async function editFromDay(day: string, scope: string) {
    await tap(home, day)
    await see(home, moment(day).format('M月D日'))
    await tap(home, '产品周会')
    await tap(home, '详情')
    const page = await phone.top('/showDetails/')
    await page.getByAltText('白板.svg').waitFor()
    await tapAtRest(page, '编辑', scope)
    return page
  }

  editor = await editFromDay('2025-05-21', '编辑当前备忘')
  await editor.getByLabel('标题').fill('产品周会（线上）')
  await finish(phone, editor)
  expect(memoNamed(backend, '产品周会（线上）').base.startTime).toBe('2025-05-21 16:00:00')

  editor = await editFromDay('2025-05-28', '编辑此系列备忘')
  await editor.getByLabel('标题').fill('产品例会')
  await tapAtRest(editor, '1"')
  await expect
    .poll(() => phone.sent('recordMethod'))
    .toContainEqual({ type: '1', voiceData: expect.stringMatching(/^UklGR/) as string })
  await finish(phone, editor)
  expect(series).toMatchObject({
    base: { titleName: '产品例会', content },
    images: [{ imgName: '白板.svg' }],
  })
  expect(days()).toEqual(['2025-05-14', '2025-05-28', '2025-06-04', '2025-06-11'])
  await tap(home, '2025-05-28')
  await see(home, '产品例会')
  await tap(home, '2025-05-21')
  await see(home, '产品周会（线上）')
  await seeNo(home, '产品例会')
})

test("scripts in a memo's description do not run in the editor", async ({ phone, backend }) => {
  const editor = await phone.open('/memorandum/editDetails/sch/memo-hostile/0/%20/0/1')
  await tap(editor, '查看报价')
  expect(await editor.evaluate(() => 'wasAttacked' in window)).toBe(false)
  await editor
    .getByLabel('描述')
    .evaluate((area) => area.insertAdjacentHTML('beforeend', '<i onclick="wasAttacked">贴</i>'))
  await tap(editor, '完成')
  await expect
    .poll(() => memoNamed(backend, '供应商报价摘录').base.content)
    .toBe('<p>摘自供应商网页：<b>年底前下单九五折</b></p><img src="data:,"><a>查看报价</a><i>贴</i>')
  // Wait until the editor is closed. Otherwise, it would close the next page, too.
  await expect.poll(phone.depth).toBe(0)

  // The alternative text of a picture is only added where the memo is displayed. It is not stored.
  const detail = await phone.open('/memorandum/memodetail/memo-hostile')
  await detail.getByAltText('图片').waitFor({ state: 'attached' })
})
