import { followedUnitIds } from '@simulator/world/follows'
import { TEST_PORT } from '@testing/backend'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, currentToastText } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h, provide, reactive } from 'vue'
import { addFocus } from '@/quorixMobile/foundation/api/enterpriseFollowApi'
import AuthorTitle from './AuthorTitle.vue'
import { useFollowStateCache } from './followStateCache'

const CHECK = '/focus/whetherHasFocus/'

const buttons = () => [...document.querySelectorAll<HTMLElement>('.wq-follow-button')]
const seeButtons = (...texts: string[]) =>
  eventually(() => expect(buttons().map((button) => button.textContent.trim())).toEqual(texts))

async function showLines(
  unitIds: string[],
  { main = prepareMainModule(), preview = true, isShare = false } = {},
) {
  const ids = reactive(unitIds)
  const callBack = vi.fn()
  function setup() {
    provide('Wqws', { callBack, isShare, registryUrl: 'https://registry.example' })
    return () =>
      ids.map((enterpriseId) => h(AuthorTitle, { enterpriseId, preview, config: { showFollow: true } }))
  }
  await main.show({ setup })
  return { ...main, ids, callBack }
}

test('following a unit changes all follow buttons of this unit on the page', async () => {
  const { backend, ids } = await showLines(['unit-4', 'unit-4', 'unit-4', 'unit-2'])
  await seeButtons('关注', '关注', '关注', '已关注')
  ids[2] = 'unit-5'
  buttons()[0]?.click()
  buttons()[1]?.click()
  ids.push('unit-4')

  await seeButtons('已关注', '已关注', '关注', '已关注', '已关注')
  expect(backend.requestsTo(`${CHECK}unit-4`)).toHaveLength(1)
  expect(backend.requestsTo('/focus/add/')).toHaveLength(1)
  expect(followedUnitIds(backend.db, 'user-wangfang')).toContain('unit-4')
})

test('the follow button shows "not followed" if the current state cannot be loaded', async () => {
  const main = prepareMainModule()
  main.backend.failNext(CHECK, 500)
  const { ids } = await showLines(['unit-2'], { main })
  await seeButtons('关注')
  expect(await currentToastText()).toBe('')
  ids.push('unit-2')
  await useFollowStateCache().getFollowState('unit-2', true)
  await seeButtons('已关注', '已关注')

  main.backend.failNext('/focus/cancel/', 500)
  buttons()[0]?.click()
  await eventually(async () => expect(await currentToastText()).not.toBe(''))
  await seeButtons('已关注', '已关注')
})

test("the follow button does not show another user's state after the user has changed", async () => {
  const main = prepareMainModule()
  await showLines(['unit-2'], { main })
  await seeButtons('已关注')
  const colleague = main.backend.loginInfo('identity-liqiang', TEST_PORT)
  main.backend.loginInfo = () => colleague
  await showLines(['unit-2'], { main })
  await seeButtons('已关注', '关注')
})

test('after the user has followed a unit, a late response does not reset the follow button', async () => {
  const main = prepareMainModule()
  const release = holdNextResponse(CHECK)
  await showLines(['unit-4'], { main })
  await eventually(() => expect(main.backend.requestsTo(CHECK)).toHaveLength(1))
  await useFollowStateCache().addFollow('unit-4')
  await release()
  await seeButtons('已关注')
})

test('the follow button ignores a late response if a newer one has already arrived', async () => {
  const main = prepareMainModule()
  const release = holdNextResponse(CHECK)
  await showLines(['unit-4'], { main })
  await eventually(() => expect(main.backend.requestsTo(CHECK)).toHaveLength(1))
  await addFocus('unit-4')
  await useFollowStateCache().getFollowState('unit-4', true)
  await seeButtons('已关注')
  await release()
  await seeButtons('已关注')
})

test('the follow button sends no requests in the page designer or on a shared page', async () => {
  const { backend } = await showLines(['unit-2'], { preview: false })
  buttons()[0]?.click()
  await seeButtons('保存中')
  await seeButtons('已关注')
  expect(backend.requestsTo('/focus/')).toEqual([])

  const shared = await showLines(['unit-2'], { isShare: true })
  buttons()[1]?.click()
  await flushPromises()
  expect(shared.callBack.mock.calls).toEqual([['followEnterprise', 'unit-2']])
  expect(shared.backend.requestsTo('/focus/')).toEqual([])
})
