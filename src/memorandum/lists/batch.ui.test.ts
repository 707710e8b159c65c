import { startClockAt } from '@testing/backend'
import { memoRow, memoTitles, seeMemoCount } from '@testing/memoLists'
import { isNoNetworkCoverShown, openMemo } from '@testing/memorandum'
import { eventually, see, seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'

const ticks = () => document.querySelectorAll('.memo-row[aria-checked=true]').length

async function openBatch() {
  const page = await openMemo('/editMemorandumList/1/:token')
  await seeMemoCount(10)
  return page
}

async function deleteTicked() {
  await tap('删除')
  await see('确定执行此操作?')
  await see('也会从参与人的日历中删除')
  await tap('确认')
}

test('"全选" does not tick rows that are loaded later', async () => {
  const { sent, shell } = await openBatch()
  await tap('销售部晨会')
  await tap('季度盘点')
  await tap('全选')
  await tap('电话回访要点')
  await tap('加载更多')
  await seeMemoCount(20)
  await see('取消全选')
  await deleteTicked()
  await seeToast('删除成功')
  const ids = 'weekly whole-day visit midnight no-start entrusted read-only hostile assigned'.split(' ')
  expect(sent('deletes').map(({ query }) => query.get('ids'))).toEqual([ids.map((id) => `memo-${id}`).join()])
  expect(shell.sent('back')).toEqual([{ refresh: '1' }])
})

test('the rows stay ticked if deleting fails', async () => {
  const { backend, sent, shell } = await openBatch()
  await tap('全选')
  backend.failNext('deletes', 500)
  await deleteTicked()
  await eventually(() => expect(isNoNetworkCoverShown()).toBe(true))
  await tap('刷新')
  expect([ticks(), sent('deletes').length, shell.sent('back').length]).toEqual([10, 1, 0])

  await tap('取消全选')
  expect(ticks()).toBe(0)
  expect(document.querySelector<HTMLButtonElement>('.footer-button')?.disabled).toBe(true)
})

test('memos that were deleted without a response are neither shown nor ticked', async () => {
  const { backend, sent, shell } = await openBatch()
  await tap('销售部晨会')
  backend.failNext('deletes', 'lost')
  await deleteTicked()
  await eventually(() => expect(isNoNetworkCoverShown()).toBe(true))
  await tap('刷新')
  await eventually(() => expect(memoTitles()).not.toContain('销售部晨会'))
  await tap('季度盘点')
  await deleteTicked()
  await seeToast('删除成功')
  expect(sent('deletes').at(-1)?.query.get('ids')).toBe('memo-whole-day')
  expect(shell.sent('back')).toHaveLength(1)
})

test('the list of memos is filtered by the priorities and the label in its URL', async () => {
  startClockAt('2025-06-18 09:05:00')
  const { sent } = await openMemo(
    '/editMemorandumList/1/:token?importantDegree=0&importantDegree=1&labelIds=memo-label-finance',
  )
  await seeMemoCount(3)
  expect(memoRow('拜访远山贸易').textContent).toMatch(/06月17日 17:20\s*王芳创建/)
  expect(sent('getInfoList')[0]?.query.toString()).toBe(
    'titleName=&withAttac=1&withLabel=1&importDegrees=0&importDegrees=1&labelIds=memo-label-finance' +
      '&dealFlag=0&dealFlags=1&pageSize=10&pageNum=1',
  )
})
