import { openDirectory, prepareDirectory } from '@testing/directory'
import { eventually, see, seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'

const KEY = 'user-zhaolei_topOrganList'
const alumni = { dataSource: '0004' }
const other = {
  id: 'organ-x',
  organName: '高一',
  enterpriseId: 'unit-4',
  dataSource: '0004',
  businessGatewayUrl: '',
}

/** Taps a button that a swipe uncovers on the row with this name. */
async function swipe(name: string, action: string) {
  const button = await eventually(() => {
    const row = [...document.querySelectorAll('.van-swipe-cell')].findLast(
      (cell) =>
        cell.querySelector('.van-swipe-cell__wrapper')?.firstElementChild?.textContent.trim() === name,
    )
    const found = [...(row?.querySelectorAll('button') ?? [])].find((one) => one.textContent === action)
    if (!found) throw new Error(`No row "${name}" offers "${action}".`)
    return found
  })
  button.click()
}

test('pinning an organisation does not bring back a pin that was removed on another page', async () => {
  const { shell, storage, open } = prepareDirectory('zhaolei', new Map([[KEY, [other]]]))
  const pinned = () => (storage.get(KEY) as { id: string }[]).map(({ id }) => id)
  await open('/nonstaff/index', alumni)
  await swipe('高中部', '置顶')
  await eventually(() => expect(pinned()).toEqual(['organ-x', 'organ-alumni-senior']))

  // The page of the pinned organisation runs in another web view. It changes the stored pins while this page
  // is still open.
  await tap('高中部')
  storage.set(KEY, [other])
  shell.callsOf('nativeJump')[0]?.answer()
  await swipe('初中部', '置顶')
  await eventually(() => expect(pinned()).toEqual(['organ-x', 'organ-alumni-junior']))
})

test('pinning an organisation does not overwrite stored pins that cannot be read', async () => {
  const { storage, open } = prepareDirectory('zhaolei', new Map([[KEY, 'broken']]))
  await open('/nonstaff/index', alumni)
  await swipe('高中部', '置顶')
  await seeToast('置顶失败')
  expect(storage.get(KEY)).toBe('broken')
})

test('the links to a person and to an organisation contain their id, unit and server', async () => {
  const { shell } = await openDirectory(
    '/nonstaff/indexTop',
    { ...alumni, id: 'organ-alumni-1', organName: '高三（1）班' },
    'zhaolei',
  )
  await tap('Bob Chen(校友)')
  await swipe('高三（1）班', '机构信息')
  const [person, organ] = shell
    .sent('gonextcontain')
    .map((request) => new URL(`http://x/${(request as { localUrl: string }).localUrl.split('#')[1]}`))
  expect([person?.pathname, [...(person?.searchParams.keys() ?? [])]]).toEqual([
    '//nonstaff/detail',
    ['id', 'businessId', 'businessUrl', 'dataSource', 'enterpriseId', 'enterpriseName', 'userId', 'userName'],
  ])
  expect([organ?.pathname, [...(organ?.searchParams.keys() ?? [])]]).toEqual([
    '//nonstaff/organDetail',
    [
      'id',
      'businessId',
      'businessUrl',
      'dataSource',
      'enterpriseId',
      'enterpriseName',
      'inviteModelId',
      'organName',
    ],
  ])
  expect(person?.searchParams.get('userName')).toBe('Bob Chen')
})

test('the number of open friend requests is shown and kept up to date', async () => {
  const { backend, shell, open } = prepareDirectory('zhaolei')
  await open('/nonstaff/index', alumni)
  await see('我的好友3')
  await tap('我的好友')
  const [apply] = backend.requestsTo('queryApplyList')
  expect(apply?.body).toMatchObject({ businessCategoryId: 'category-alumni', currentUserId: 'user-zhaolei' })
  shell.callsOf('nativeJump').at(-1)?.answer()
  await eventually(() => expect(backend.requestsTo('queryApplyList')).toHaveLength(2))
})
