import type { Backend } from '@simulator/gateways/backend'
import { memosOfUnit } from '@simulator/gateways/memos/memoStore'
import { tapTime } from '@testing/memoEditor'
import { prepareMemo } from '@testing/memorandum'
import { eventually, screenText, see, tap, typeInto } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

/** The ids of a record, and the fields of the response envelope. They are never null. */
const ALWAYS_SET = /^(id|labelId|configKey|status|total|\d+)$/

const withoutFields = (name: string, value: unknown) =>
  ['object', 'boolean'].includes(typeof value) || ALWAYS_SET.test(name) ? value : null

const withNumbers = (name: string, value: unknown) =>
  /^\d$/.test(String(value)) && name !== 'id' ? Number(value) : value

function changeAnswers(backend: Backend, change: (name: string, value: unknown) => unknown) {
  const answer = backend.fetch
  backend.fetch = async (request) => Response.json(JSON.parse(await (await answer(request)).text(), change))
}

/**
 * Taps an element by its text, or by its class if `step` starts with ".". A row without a title has no text
 * that could be tapped.
 */
async function press(step: string) {
  if (!step.startsWith('.')) return tap(step)
  const element = await eventually(
    () => document.querySelector<HTMLElement>(step) ?? Promise.reject(new Error(step)),
  )
  element.click()
}

test.each([
  ['/daycalendar/:token', ['时间轴', '日程列表', '.memo-row', '更多', '筛选']],
  ['/search/1/:token', ['.memo-row', '编辑']],
  ['/editMemorandumList/1/:token', ['全选']],
  ['/showDetails/sch/memo-visit/1/%20/1/1/:token', ['编辑', '选择标签']],
  ['/memodetail/memo-entrusted', []],
  ['/addMemorandum/2025-3-5-9:30/:token', ['选择标签', '保存', '提醒时间']],
  ['/editDetails/sch/memo-visit/0/%20/0/1', ['选择标签', '保存', '重复周期']],
  ['/dispatch/memo-lease', ['设置提醒', '提醒', '取消', '参与人员']],
])('a memo page has no errors if the server sends null for all optional fields: %s', async (path, steps) => {
  const complaints: unknown[][] = []
  for (const level of ['warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation((...words) => void complaints.push(words))
  const { backend, open } = prepareMemo()
  changeAnswers(backend, withoutFields)

  const { store } = await open(path)
  if (path.startsWith('/search')) await typeInto('搜索', '1')
  await eventually(() => expect(screenText()).not.toContain('正在努力加载'))
  for (const step of steps) await press(step)
  await vi.dynamicImportSettled()
  await flushPromises()
  expect([store.networkStatus, complaints]).toEqual([true, []])
  expect(screenText()).not.toMatch(/undefined|null|NaN|Invalid/)
})

test('the memo pages also work if the server sends numbers instead of strings', async () => {
  const memo = prepareMemo()
  const end = '2030-12-31 00:00:00'
  const series = memosOfUnit(memo.backend.db).find(({ id }) => id === 'memo-weekly')
  Object.assign(series!.base, { repitEndType: '2', repitEndTime: end })
  changeAnswers(memo.backend, withNumbers)
  const { router } = await memo.open('/showDetails/sch/memo-weekly/1/%20/1/1/:token')
  await tap('编辑')
  await tap('编辑此系列备忘')
  await eventually(() => expect(router.currentRoute.value.path).toContain('editDetails'))
  await see('重复周期')
  await tapTime('结束时间')
  await tap('确认')
  await tap('完成')
  await eventually(() => expect(memo.sent('/saveFast')).toHaveLength(1))
  expect(memo.sent('/saveFast')[0]?.body).toMatchObject({
    wqspMemorandumBaseInfo: { timeType: '0', repitEndTime: end },
  })

  await router.push('/immediate/memo-gifts')
  await tap('参与人员')
  await tap('销售部')
  await see('李强')
})
