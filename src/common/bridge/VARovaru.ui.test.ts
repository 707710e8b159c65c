import { installShell } from '@testing/shell'
import { expect, test, vi } from 'vitest'
import { readUserInfo } from '../session/userInfo'
import { settings } from '../settings'
import { VARovaru } from './VARovaru'

const { globalName, queueName, readyEvent } = settings.channel

test.each([
  ['iPhone; CPU iPhone OS 12_2 like Mac OS X', 1],
  ['Linux; Android 10', 0],
])('calls to the native app wait until the bridge is ready (%s)', (agent, wakeUps) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent)
  vi.stubGlobal(queueName, undefined)
  const frames = vi.spyOn(document.documentElement, 'appendChild').mockImplementation((frame) => frame)
  VARovaru.pushTaskDetailPage({ type: '1', taskId: 't' })
  VARovaru.hiddenKeyboard()
  expect(frames).toHaveBeenCalledTimes(wakeUps)

  const shell = installShell()
  const queue = Reflect.get(globalThis, queueName) as ((channel: unknown) => void)[] | undefined
  queue?.forEach((action) => action(Reflect.get(globalThis, globalName)))
  document.dispatchEvent(new Event(readyEvent))
  VARovaru.successLoadPageMethod()
  expect(shell.calls.map(({ name }) => name)).toEqual([
    'goTaskDetail',
    'hiddenKeyboard',
    'successLoadPageMethod',
  ])
})

test('performNativeMethodWithCustomKey sends the method name and the parameters to the native app', () => {
  const shell = installShell()
  VARovaru.performNativeMethodWithCustomKey()
  VARovaru.performNativeMethodWithCustomKey('getStorage', { key: 'k' })
  expect(shell.calls.map(({ payload }) => payload)).toEqual([
    { type: 'print' },
    { type: 'getStorage', key: 'k' },
  ])
})

test("getUrlParam('id') does not return the value of the parameter organId", () => {
  history.replaceState(null, '', '/?organId=9&name=a%26b+c&name=second#/x?id=1')
  expect([VARovaru.getUrlParam('name'), VARovaru.getUrlParam('id')]).toEqual(['a&b+c', null])
})

test('readUserInfo uses the token in `loginInfo` only if there is no top-level token', () => {
  const tokenOf = (info: object) => readUserInfo(JSON.stringify(info))?.loginInfo?.token
  expect(tokenOf({ token: 'new', loginInfo: { token: 'old' } })).toBe('new')
  expect(tokenOf({ token: '', loginInfo: { token: 'old' } })).toBe('old')
  expect(readUserInfo('<html>')).toBeUndefined()
})
