import { memosOfUnit } from '@simulator/gateways/memos/memoStore'
import { tasksOf } from '@simulator/world/tasks'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'
import { tapAtRest } from './driver/tapAtRest'

/** Saves, then opens `entry` on the home screen, and waits until all texts are visible on its page. */
async function finishAndSee(phone: Phone, page: Frame, entry: string, ...texts: (string | RegExp)[]) {
  await tapAtRest(page, '完成')
  await expect.poll(phone.depth).toBe(0)
  const detail = await phone.launch(entry)
  for (const text of texts) await see(detail, text)
  await tap(detail, '返回')
  await expect.poll(phone.depth).toBe(0)
}

test('a memo that was assigned to colleagues shows who must do it and when', async ({
  phone,
  backend,
  startClockAt,
}) => {
  await startClockAt('2025-05-14 09:00:00')
  const assigning = await phone.launch('分派备忘')
  await see(assigning, '2025-05-14 周三 09:0')
  await tapAtRest(assigning, '参与人员', '销售部', '李强', '财务部', '张敏', '确定')
  await finishAndSee(phone, assigning, '分派结果', '分派任务详情', '李强,张敏', '2025-05-14 09:0')

  const dispatching = await phone.launch('调度备忘')
  await dispatching.getByLabel('耗时(h)').fill('2.5')
  await tapAtRest(dispatching, '结束时间', '16日', '确认', '参与人员', '财务部', '张敏', '确定')
  await tapAtRest(dispatching, '设置提醒', '提醒', '提前30分钟')
  await finishAndSee(phone, dispatching, '调度结果', '调度详情', '张敏', '2025-05-16 09:0')
  const { handover } = memosOfUnit(backend.db).find(({ id }) => id === 'memo-invoice')!
  expect(handover?.dispatch).toMatchObject({ expectUseTime: '2.5', remindId: 'remind-30' })

  const hasTask = () => tasksOf(backend.db).some(({ taskTitle }) => taskTitle === '挑选客户答谢礼品')
  expect(hasTask()).toBe(true)
  await tapAtRest(await phone.launch('分派结果'), '撤回', '确认')
  await expect.poll(hasTask).toBe(false)
})

test('a colleague can no longer find a memo after its owner has taken it back', async ({ phone }) => {
  const TITLE = '办公室租约到期前联系物业'

  async function searchAsLiQiang() {
    await phone.signInAs('identity-liqiang')
    const search = await phone.launch('搜索委托给我的')
    await search.getByRole('searchbox').fill('客户')
    // Both memos contain this word. The colleague already had this one before, so as soon as it appears, the
    // search has finished.
    await see(search, '整理展会客户名单')
    return search
  }

  const entrusting = await phone.launch('委托备忘')
  await tap(entrusting, '委托人')
  for (const text of ['销售部', '李强', '确定']) await tap(phone.screen, text)
  await see(entrusting, '李强')
  await finishAndSee(phone, entrusting, '委托结果', '委托详情', '李强')
  await see(await searchAsLiQiang(), TITLE)

  await phone.signInAs('identity-wangfang')
  const detail = await phone.launch('委托结果')
  await tapAtRest(detail, '撤回', '确认')
  await detail.getByLabel('标题').waitFor()
  await seeNo(await searchAsLiQiang(), TITLE)
})
