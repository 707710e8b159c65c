import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { settings } from '@/common/settings'
import { mobileAttendanceModule } from '@/mobileAttendance/module'
import { installShell } from '../../testing/shell'
import { setRunningModule } from './module'
import { jumpToWebPage, nativeUserHelper } from './nativeHelper'

test('the home page opens only after the native app has stored the user', async () => {
  const shell = installShell()
  const user = Object.freeze({ identityId: 'i-1', registryGatewayUrl: 'https://elsewhere.example' })
  void nativeUserHelper.loginIntoRootEnter(user)
  await flushPromises()
  const item = { identityId: 'i-1', id: 'i-1', registryGatewayUrl: settings.registryUrl }
  expect(shell.calls).toMatchObject([
    { name: 'setStorage', payload: { key: 'h5UserInfoKeyStr', value: item } },
  ])

  shell.calls[0]?.answer('')
  await flushPromises()
  expect(shell.sent('goRootEnter')).toEqual([{ type: 'goRootEnter', item }])
})

test('a page returns its result to the page that has opened it', () => {
  const shell = installShell()
  setRunningModule(mobileAttendanceModule)
  const onClosed = vi.fn()
  jumpToWebPage('/face?type=manager', { localKey: 'faceTrack' }, onClosed)
  jumpToWebPage('/settings', Object.freeze({ localKey: '' }))
  expect(shell.sent('nativeJump')).toMatchObject([
    { path: 'index.html#/face?type=manager', query: { localKey: 'faceTrack' }, jumpType: 'queryType' },
    { query: { localKey: 'mobile' } },
  ])
  shell.calls[0]?.answer({ flag: '1' })
  expect(onClosed).toHaveBeenCalledWith({ flag: '1' })
})
