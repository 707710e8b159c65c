import { expect, test } from 'vitest'
import type { ReportQuery } from '../types/report'
import { useReportPages, type ReportFilterResult } from './useReportPages'

test('reports about one record are different reports', async () => {
  const pages: Record<number, string[]> = { 1: ['周一', '周二', '周三', '周四', '周五'], 2: ['周六', '周日'] }
  const rowsOf = (page: number) =>
    (pages[page] ?? []).map((reportTime) => ({ businessId: 'customer-1', reportTime }))
  // Somebody has deleted one meanwhile.
  const request = (_: ReportQuery, { pageNum }: { pageNum: number }) =>
    Promise.resolve({ data: { list: rowsOf(pageNum), total: 9 - pageNum } })

  const { rows, reload, loadMore } = useReportPages(() => ({ businessId: 'customer-1' }), { request })
  await reload()
  await loadMore()
  expect(rows.value.map(({ reportTime }) => reportTime)).toEqual(Object.values(pages).flat())
})

test.each([
  [{ businessId: 'customer-1' }, undefined],
  [{ targetId: 'target-1', categoryId: '' }, 'sales'],
])('the query %j is narrowed to the category %j', async (own, categoryId) => {
  const asked: ReportQuery[] = []
  const request = (query: ReportQuery) => {
    asked.push(query)
    return Promise.resolve({ data: { list: [] } })
  }
  const reportType = { menuId: 'weekly', menuName: '周报', categoryId: 'sales' }
  const filter: ReportFilterResult = {
    reportType,
    userList: [],
    specificCondition: '',
    minTime: '',
    maxTime: '',
  }
  useReportPages(() => own, { request }).applyFilter(filter)
  await expect.poll(() => asked).toMatchObject([{ reportTypeMenuId: 'weekly' }])
  expect(asked[0]?.categoryId).toBe(categoryId)
})
