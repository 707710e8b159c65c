import { expect, test } from 'vitest'
import type { ReportQuery } from '../types/report'
import { useReportPages, type ReportFilterResult } from './useReportPages'

test('shows every report, even if several belong to the same record', async () => {
  const pages: Record<number, string[]> = { 1: ['周一', '周二', '周三', '周四', '周五'], 2: ['周六', '周日'] }
  const rowsOf = (page: number) =>
    (pages[page] ?? []).map((reportTime) => ({ businessId: 'customer-1', reportTime }))
  // The total becomes smaller, because somebody has deleted a report since the first page was loaded.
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
])(
  'choosing a report type sets the category filter only if the page has one: %j, %j',
  async (own, categoryId) => {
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
  },
)
