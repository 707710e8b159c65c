import { CATEGORY, directoryApplies, directoryFriendships } from '@simulator/data/alumni/friends'
import { openDirectory, prepareDirectory } from '@testing/directory'
import { eventually, screenText, see, seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'

const alumni = { dataSource: '0004' }

test('new friend requests are counted even if the friends cannot be loaded', async () => {
  const { backend, open } = prepareDirectory('zhaolei')
  backend.failNext('queryMyFriendList', 400)
  await open('/nonstaff/friend', alumni)
  await seeToast('获取好友列表失败')
  await see('新的好友3')
  expect(screenText()).not.toContain('暂无数据')
  await tap('重新加载')
  await see('Bob Chen')
})

test.each([
  ['Bob Chen', 'gonextcontain'],
  ['新的好友', 'nativeJump'],
])('the list of friends is loaded again when the user returns from "%s"', async (row, page) => {
  const { backend, shell, open } = prepareDirectory('zhaolei')
  await open('/nonstaff/friend', alumni)
  await tap(row)
  backend.db(directoryFriendships).splice(0)
  shell.callsOf(page)[0]?.answer({})
  await see('暂无数据')
})

test('the reason is shown if a friend request cannot be accepted', async () => {
  const { backend, shell, open } = prepareDirectory('zhaolei')
  await open('/nonstaff/newFriend', alumni)
  const buttons = () => document.querySelectorAll<HTMLElement>('.accept')
  await eventually(() => expect(buttons()).toHaveLength(3))
  backend.failNext('/friend/accept', 400, { message: '对方已注销' })
  buttons()[0]?.click()
  await seeToast('对方已注销')
  await eventually(() => expect(backend.requestsTo('queryApplyList')).toHaveLength(2))
  buttons()[0]?.click()
  await eventually(() => expect(buttons()).toHaveLength(2))

  await tap('返回')
  expect(shell.sent('back')).toEqual([{ refresh: '1' }])
})

test('the link from a friend request contains applyIdentityId until the request is accepted', async () => {
  const { shell } = await openDirectory('/nonstaff/newFriend', alumni, 'zhaolei')
  await eventually(() => expect(document.querySelectorAll('.person')).toHaveLength(5))
  for (const row of document.querySelectorAll<HTMLElement>('.person')) row.click()
  const named = shell
    .sent('gonextcontain')
    .map((request) => /applyIdentityId=|[?&]id=/.exec((request as { localUrl: string }).localUrl)?.[0])
  expect(named).toEqual([...Array<string>(3).fill('applyIdentityId='), '&id=', 'applyIdentityId='])
})

test.each(['/nonstaff/friend', '/nonstaff/newFriend'])(
  "in %s, a tap on somebody who has left the directory does not open the user's own record",
  async (path) => {
    const { backend, shell, open } = prepareDirectory('zhaolei')
    for (const apply of backend.db(directoryApplies)) apply.applyUserId = 'user-gone'
    backend.db(directoryFriendships).splice(0, Infinity, {
      businessCategoryId: CATEGORY,
      userId: 'user-zhaolei',
      friendUserId: 'user-gone',
    })
    await open(path, alumni)
    const row = await eventually(() => {
      const found = document.querySelector<HTMLElement>('.person')
      if (!found) throw new Error('The list is empty.')
      return found
    })
    row.click()
    await seeToast('此通讯录中没有对方的信息')
    expect(shell.callsOf('gonextcontain')).toEqual([])
  },
)
