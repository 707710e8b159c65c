// Tests the parts of this folder that the record list does not use. The tests of the record list already
// cover searching, paging and tabs.
import { prepareMainModule } from '@testing/mainModule'
import { eventually } from '@testing/screen'
import { expect, it, vi } from 'vitest'
import type { MenuMeta } from '../types/menu'
import { useListQuery, type ListSource } from './useListQuery'
import { useListTabs } from './useListTabs'

const menu = { menuId: 'menu-customer', route: () => 'customer' }
const answering = () =>
  vi.fn<Required<ListSource>['request']>().mockResolvedValue({ status: 200, data: { list: [], total: 0 } })

it('searching in one list does not change another list with the same filter', async () => {
  const firstQuery = { command: 'open', customSearchMap: { region: '华东' } }
  const request = answering()
  const [one, other] = [1, 2].map(() => useListQuery({ ...menu, firstQuery, request, pageSize: 20 }))
  one?.setCondition('status', '1')
  one?.search('王')
  await other?.pages.reload()

  expect(request.mock.calls.map(([, , body]) => body)).toEqual([
    { command: 'open', customSearchMap: { region: '华东', status: '1' }, keywordValue: '王' },
    { command: 'open', customSearchMap: { region: '华东' } },
  ])
  expect(request.mock.calls[0]?.[1]).toEqual({ pageNum: 1, pageSize: 20 })
})

it.each([
  [false, 0, { stage: 'new' }],
  [true, -1, undefined],
])(
  'a list opens with its first tab selected, or with none if the page allows that (%j: tab %i)',
  (mayStartUnselected, tab, map) => {
    const labelJson = JSON.stringify([{ name: '新建', key: 'stage', value: 'new' }])
    const meta = () => ({ labelType: '2', labelJson }) as MenuMeta
    const query = useListQuery({ ...menu, firstQuery: {} })
    const tabs = useListTabs({ ...menu, meta, mayStartUnselected }, query)
    tabs.setUp()
    expect([tabs.selected.value, query.current.value.customSearchMap]).toEqual([tab, map])
  },
)

it('labels that failed to load can be loaded again', async () => {
  prepareMainModule().backend.failNext('getLabelList', 500)
  const tabs = useListTabs({ ...menu, meta: () => undefined }, useListQuery({ ...menu, firstQuery: {} }))
  tabs.setUp()
  await eventually(() => expect(tabs.labelsFailure.value).toBeDefined())
  tabs.setUp()
  await eventually(() => expect(tabs.labels.value).not.toEqual([]))
})
