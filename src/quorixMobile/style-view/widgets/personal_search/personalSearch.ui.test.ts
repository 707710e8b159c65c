import { item } from '@simulator/styleGallery/design'
import { prepareMainModule } from '@testing/mainModule'
import { see, tap } from '@testing/screen'
import { openStylePage } from '@testing/stylePage'
import { expect, test } from 'vitest'
import { userFollowEnterprise } from '@/quorixMobile/foundation/api/enterpriseFollowApi'

const card = [item('personal_search', 'units', { inputUrl: { type: '2', staticUrl: 'https://a.test' } })]

test('only five recommended units are shown', async () => {
  const { callbacks } = await openStylePage(card)
  await see('上海市/浦东新区')
  expect(document.querySelectorAll('.wq-units__row')).toHaveLength(5)
  await tap('明德中学')
  await tap('搜索')
  expect(callbacks).toMatchObject([
    ['toEnterprise', { enterpriseId: 'unit-4' }],
    ['toOutUrl', { url: 'https://a.test' }],
  ])
})

test('a list of units can be loaded again after a failure', async () => {
  const page = prepareMainModule('identity-liqiang')
  await userFollowEnterprise('unit-5')
  page.backend.failNext('queryMyFocusEnterprisePage', 'dropped')
  await openStylePage(card, { page })
  await tap('我关注的')
  await see('似乎已断开与互联网的链接')
  await tap('重新加载')
  await see('华川物流集团有限公司')
})
