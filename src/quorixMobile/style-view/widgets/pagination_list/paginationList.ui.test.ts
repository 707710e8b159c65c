import { liveRecordsOf } from '@simulator/gateways/records/recordStore'
import { fromSource, item, pagedRecordsOptions } from '@simulator/styleGallery/design'
import { machineSource } from '@simulator/styleGallery/ledgerPieces'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, tap } from '@testing/screen'
import { openStylePage } from '@testing/stylePage'
import { expect, test } from 'vitest'
import type { ItemOptions } from '../../core/types'
import { textStyle } from './rowLooks'

const QUERY = '/business/es/query'
const TITLE = { type: '1', model: 'input_title', modelName: '[标题]' }

const list = (options?: ItemOptions) => [
  item('pagination_list', 'list', {
    ...pagedRecordsOptions('menu-announcement', 'announcement', 2),
    listStyleType: '4',
    showPagination: '1',
    fieldB: TITLE,
    ...options,
  }),
]
const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
const seePage = (number: number) =>
  eventually(() =>
    expect(all('.van-pagination__page-desc')[0]?.textContent).toMatch(new RegExp(`^${number}/`)),
  )

test('the retry button loads the page that has failed to load', async () => {
  const page = await openStylePage(list())
  await seePage(1)
  const firstPage = screenText()
  page.backend.failNext(QUERY, 'dropped')
  await tap('下一页')
  await tap('重新加载')
  await seePage(2)
  expect(screenText()).not.toContain(firstPage.slice(0, 8))

  await page.view.refresh('list')
  await seePage(1)
  expect(screenText()).toContain(firstPage)
})

test('a list shows its last page if the requested page no longer exists', async () => {
  const page = await openStylePage(list())
  await seePage(1)
  const records = liveRecordsOf(page.backend.db, 'menu-announcement')
  for (const record of records.slice(1)) record.delFlag = '1'
  await tap('下一页')
  await see('1/1')
  await eventually(() => expect(all('.wq-paged-row')).toHaveLength(1))

  for (const record of records) record.delFlag = '1'
  await page.view.refresh('list')
  await eventually(() => expect(screenText()).toBe('还没有数据哦～～'))
})

test('the data source, not the list, sets the number of rows per page', async () => {
  const config = { dataSource: [machineSource('machines')] }
  const page = await openStylePage(list({ ...fromSource('machines'), pageSize: 20 }), { config })
  await see('1/5')
  await tap('下一页')
  await seePage(2)
  expect(page.backend.requestsTo('/ledger/machines').at(-1)?.query).toEqual({ pageNum: '2', pageSize: '10' })
})

test('a list does not look empty while its first page is loading', async () => {
  const page = prepareMainModule()
  const letThrough = holdNextResponse(QUERY)
  await openStylePage(list(), { page })
  expect(screenText()).toBe('数据初始化中')
  await letThrough()
  await seePage(1)
})

test('the unread mark of a row disappears when the user opens the record', async () => {
  const page = await openStylePage(list({ showDetails: true, detailsLinkType: '2', showReadFlag: '1' }))
  await seePage(1)
  const unread = all('.item-badge')
  unread[0]?.click()
  await eventually(() => expect(all('.item-badge')).toHaveLength(unread.length - 1))
  expect(page.callbacks).toMatchObject([['toBusinessDetails', { instantRoute: 'announcement' }]])
})

test('the picture layout removes scripts from HTML texts', async () => {
  const markup = { type: '3', staticField: '<b onclick="steal()">粗</b>' }
  await openStylePage(
    list({ listStyleType: '6', pageSize: 1, fieldB: markup, fieldC: markup, fieldD: markup }),
  )
  await see(markup.staticField)
  expect(all('.safe-html').map(({ textContent }) => textContent)).toEqual(['粗', '粗'])
  expect(all('[onclick]')).toEqual([])
})

test('the list shows sample rows in the page designer', async () => {
  const options = { pageSize: '4', showSerial: '1', showSerialBackground: '1' }
  const page = await openStylePage(list(options), { preview: false })
  await tap('下一页')
  await see('2/10')
  expect(screenText().match(/\[标题]/g)).toHaveLength(4)
  const badges = all('.wq-paged-row__serial').map(({ style }) => style.backgroundColor)
  expect(badges).toEqual(['#fa742b', '#f5a623', '#004d96', '#9b9b9b'])
  expect(page.backend.requests).toEqual([])
})

test('the line height of a text is its minimum height divided by the number of lines', () => {
  expect(textStyle({ minHeight: 60, listShowNumber: 2 })).toMatchObject({
    lineHeight: '30px',
    WebkitLineClamp: 2,
  })
})
