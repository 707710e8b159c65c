import { installShell } from '@testing/shell'
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { Refusal, TransportFailure, FinalFailure, WithoutUnit } from '../../http/failure'
import FailedView from './FailedView.vue'
import NetworkError from './NetworkError.vue'
import RetryLine from './RetryLine.vue'

const refusal = (status: number, message: string) => new Refusal({ status, message, data: null })
const ABOUT_NETWORK = /网络|联网/

afterEach(() => vi.restoreAllMocks())

test.each<[string, () => unknown, string, boolean]>([
  ['no response', () => new TransportFailure('timeout', ''), '请检查你的手机是否联网', true],
  ['an error page of a proxy', () => new TransportFailure('status', ''), '服务竟然出错了', false],
  ['a refusal by the server', () => refusal(403, '您没有查看权限'), '您没有查看权限', false],
  ['a crash of the server', () => refusal(500, 'NullPointerException'), '服务竟然出错了', false],
  ['an unusable response', () => new TypeError('no list'), '服务竟然出错了', false],
])('the error page shows the cause and offers a retry: %s', async (_, failure, text, isNetwork) => {
  const page = mount(NetworkError, { props: { failure: failure() } })
  expect(page.text()).toContain(text)
  expect(page.text()).not.toMatch(/Exception|no list/)
  expect(ABOUT_NETWORK.test(page.text())).toBe(isNetwork)
  await page.get('.status-button').trigger('click')
  expect(page.emitted('refresh')).toHaveLength(1)
})

test('if one part of a page fails to load, the reason given by the server is shown', () => {
  const lineAfter = (failure: unknown) => mount(RetryLine, { props: { subject: '部门', failure } }).text()
  expect(lineAfter(refusal(403, '您没有查看权限'))).toBe('部门加载失败，点击重试 您没有查看权限')
  expect(lineAfter(refusal(500, 'NullPointerException'))).toBe('部门加载失败，点击重试')
})

test('no retry is offered if the content no longer exists', () => {
  const props = { failure: new FinalFailure('该任务已被删除') }
  for (const view of [mount(FailedView, { props }), mount(RetryLine, { props })]) {
    expect(view.text()).toBe('该任务已被删除')
    expect(view.find('.status-button, .retry-line').exists()).toBe(false)
  }
  expect(mount(RetryLine, { props: { failure: new FinalFailure('') } }).text()).toBe('没有找到要查看的内容')
})

test('a user without a unit gets a button to join one', async () => {
  const shell = installShell()
  const props = { failure: new WithoutUnit() }
  for (const view of [mount(FailedView, { props }), mount(RetryLine, { props })]) {
    expect(view.text()).toContain('请先加入单位')
    await view.get('button').trigger('click')
  }
  const opened = { path: 'index.html#/newuserhome/1', query: { localKey: 'mobile' } }
  expect(shell.sent('nativeJump')).toMatchObject([opened, opened])
})

test('a page that failed to load offline is loaded again when the phone is online', () => {
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const offline = mount(NetworkError, { props: { failure: new TransportFailure('network', '') } })
  const line = mount(RetryLine)
  online.mockReturnValue(true)
  const late = mount(NetworkError, { props: { failure: new TransportFailure('timeout', '') } })
  expect(offline.text()).toContain('请检查你的网络')

  window.dispatchEvent(new Event('online'))
  expect([offline.emitted('refresh'), line.emitted('retry')]).toEqual([[[]], [[]]])
  expect(late.emitted('refresh')).toBeUndefined()
})
