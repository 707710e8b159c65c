import { recordOf } from '@simulator/gateways/records/recordStore'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { pullDown } from '@testing/pullDown'
import { eventually, see, tap } from '@testing/screen'
import { expect, test } from 'vitest'
import ReadUser from './ReadUser.vue'

const seeRows = (count: number) =>
  eventually(() => expect(document.querySelectorAll('[role=listitem]')).toHaveLength(count))

async function showReaders(readCount = 45) {
  const page = prepareMainModule()
  const stored = Object.assign(recordOf(page.backend.db, 'customer-1'), { readCount })
  await page.show(ReadUser, { businessId: 'customer-1', menuId: 'menu-customer' })
  const pagesAsked = () => page.backend.requestsTo('/reading/query').map(({ query }) => query.pageNum)
  return { ...page, stored, pagesAsked }
}

test('the user can load more readers of a record after a failure', async () => {
  const { backend, stored, pagesAsked } = await showReaders()
  await seeRows(20)
  backend.failNext('/reading/query', 'dropped')
  await tap('加载更多')
  await tap('加载失败，点击重试')
  await seeRows(40)

  stored.readCount = 39
  await tap('加载更多')
  await see('没有更多了')
  expect(pagesAsked()).toEqual(['1', '2', '2', '3'])
})

test('pulling down the list of people who have read a record reloads it from the start', async () => {
  const { pagesAsked } = await showReaders(25)
  await tap('加载更多')
  await seeRows(25)
  pullDown()
  await seeRows(20)
  await tap('加载更多')
  await seeRows(25)
  expect(pagesAsked()).toEqual(['1', '2', '1', '2'])
})

test('a slow response for "已读" (read) does not replace the people shown under "未读" (unread)', async () => {
  await showReaders()
  await seeRows(20)
  await tap('未读')
  await seeRows(15)

  const release = holdNextResponse('/reading/query')
  await tap('已读')
  await tap('未读')
  await seeRows(15)
  await release()
  await seeRows(15)
})

test('if nobody has read a record, the list of readers is empty', async () => {
  await showReaders(0)
  await see('没有更多了')
  await seeRows(0)
})
