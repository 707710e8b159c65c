import { prepareDirectory, searchFor } from '@testing/directory'
import { currentToastText, eventually, see } from '@testing/screen'
import { expect, test } from 'vitest'
import { reloadOpenPages } from '@/common/http/lostResponses'

const alumni = { dataSource: '0004' }

test.each([
  {
    ...{ page: '/nonstaff/index', query: alumni, user: 'zhaolei', request: 'queryContactTree' },
    ...{ search: '', text: '', row: '高中部' },
  },
  {
    ...{ page: '/nonstaff/nonStaffSearch', query: alumni, user: 'zhaolei', request: 'multiModelQueryPage' },
    ...{ search: '搜索姓名或所在城市', text: '杭州', row: '丁志强' },
  },
  {
    ...{
      page: '/organSearch',
      query: { enterpriseId: 'unit-1' },
      user: 'wangfang',
      request: 'queryContactTree',
    },
    ...{ search: '请输入关键字', text: '李强', row: '李强' },
  },
  {
    ...{ page: '/linkIndex', query: {}, user: 'wangfang', request: 'queryMyCustomEnterprisePage' },
    ...{ search: '', text: '', row: '杭州启明机电设备有限公司' },
  },
])('shows no error if a reload fails that the user has not asked for: $page', async (given) => {
  const { backend, open } = prepareDirectory(given.user)
  await open(given.page, given.query)
  if (given.search) await searchFor(given.search, given.text)
  await see(given.row)
  for (const fault of ['dropped', 400] as const) {
    const before = backend.requestsTo(given.request).length
    backend.failNext(given.request, fault)
    reloadOpenPages()
    await eventually(() => expect(backend.requestsTo(given.request).length).toBeGreaterThan(before))
    expect(await currentToastText()).toBe('')
    await see(given.row)
  }
})
