import { isNoNetworkCoverShown, openMemo, prepareMemo } from '@testing/memorandum'
import { eventually, inputOf, screenText, see, seeToast, tap, typeInto } from '@testing/screen'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import type { ShellChannel } from '@/common/bridge/protocol'
import { settings } from '@/common/settings'
import type { NativeUserInfo } from '@/common/types/user'
import { getMyDomain } from '../api/memoOrganApi'
import { useLoadsWithRetry } from './refresh'

const DOMAIN = '/registry/auth/registry/getMyDomain'

const hasProgressBar = () => document.querySelector('.van-progress') !== null

test('uses the token of the shell, not the one in the route, and requests it only once', async () => {
  const { router, store, token, shell } = await openMemo('/')
  expect(router.currentRoute.value.params.token).toBe(token)
  await see('日程')

  router.addRoute({ path: '/outer/:token', component: { render: () => 'outer' } })
  router.addRoute({ path: '/inner', component: { render: () => 'inner' } })
  await router.push('/outer/stranger')
  const questions = shell.callsOf('userInfo').length
  await router.push('/inner')
  expect(store.token).toBe(token)
  expect(shell.callsOf('userInfo')).toHaveLength(questions)
})

test('shows "404" for the home page without a token in its address, and the back button closes the page', async () => {
  const { shell } = await openMemo('/daycalendar')
  await see('404')
  await tap('返回')
  expect(shell.sent('back')).toEqual([undefined])
})

test('shows the no-network screen if the shell does not respond within 10 s, and 刷新 sends the request again', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const memo = prepareMemo()
  const channel = Reflect.get(globalThis, settings.channel.globalName) as ShellChannel
  const silence = vi.spyOn(channel, 'callHandler').mockImplementation(() => {})
  const { router } = memo.start('/')
  await vi.advanceTimersByTimeAsync(9_000)
  await vi.dynamicImportSettled()
  expect([isNoNetworkCoverShown(), hasProgressBar()]).toEqual([false, true])
  await vi.advanceTimersByTimeAsync(1_500)
  vi.useRealTimers()
  await see('网络不给力')
  expect(hasProgressBar()).toBe(false)

  silence.mockRestore()
  await tap('刷新')
  await eventually(() => expect(router.currentRoute.value.name).toBe('Calender'))
  expect(isNoNetworkCoverShown()).toBe(false)
})

test('tells a user without a unit to join one, and sends no request', async () => {
  const native: NativeUserInfo = { token: 'own', loginInfo: { realName: '路人', businessGatewayUrl: '' } }
  const { sent } = await openMemo('/daycalendar/:token', { native })
  await see('请先加入单位')
  expect(sent()).toEqual([])
})

test.each([
  ['/toAddPage/:token', () => typeInto('标题', '写到一半'), '写到一半'],
  ['/toAddPage/:token', () => tap('紧急'), undefined],
  ['/dispatch/memo-lease', () => tap('设置提醒'), undefined],
])(
  'the no-network screen over a half-filled form at %s leads back to the form, which asks before it is left',
  async (path, fill, title) => {
    const { backend, shell, store } = await openMemo(path)
    await fill()
    for (const goBack of [() => tap('返回'), () => Promise.resolve(void shell.pressBack())]) {
      backend.failNext(DOMAIN, 'dropped')
      await getMyDomain().catch(() => {})
      expect(isNoNetworkCoverShown()).toBe(true)
      await goBack()
      await eventually(() => expect(isNoNetworkCoverShown()).toBe(false))
      await goBack()
      await see('确认放弃当前编辑内容')
      await tap('取消')
    }
    if (title) expect(inputOf('标题').value).toBe(title)
    expect([store.networkStatus, shell.sent('back')]).toEqual([true, []])
  },
)

test('刷新 creates the page again, but keeps a page with typed text and only repeats its failed request', async () => {
  const { router, backend, sent, shell } = await openMemo('/404')
  let creations = 0
  const component = defineComponent(() => {
    creations++
    const text = ref('')
    const name = ref('')
    const load = useLoadsWithRetry(() => text.value !== '')
    const read = () => load(async () => (name.value = (await getMyDomain()).data.realName ?? ''))
    const onInput = (event: Event) => (text.value = (event.target as HTMLInputElement).value)
    return () => [
      h('input', { placeholder: '标题', onInput }),
      h('button', { onClick: read }, '读'),
      name.value,
    ]
  })
  router.addRoute({ path: '/page', component })
  await router.push('/page')

  backend.failNext(DOMAIN, 'dropped')
  await tap('读')
  await seeToast('似乎已断开与互联网的链接')
  await tap('刷新')
  expect([creations, isNoNetworkCoverShown()]).toEqual([2, false])

  await typeInto('标题', '写到一半')
  backend.failNext(DOMAIN, 'dropped')
  await tap('读')
  await see('暂无网络')
  await getMyDomain()
  expect(isNoNetworkCoverShown()).toBe(true)
  expect(screenText()).not.toContain('王芳')
  await tap('返回')
  expect(shell.sent('back')).toEqual([{ refresh: '1' }])

  await tap('刷新')
  await see('王芳')
  expect([creations, inputOf('标题').value, sent(DOMAIN).length]).toEqual([2, '写到一半', 4])
})
