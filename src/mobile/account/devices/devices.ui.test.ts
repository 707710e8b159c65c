import { verifiedDevices } from '@simulator/data/verifiedDevices'
import { openAccount, prepareAccount, statesOfSwitches } from '@testing/account'
import { pullDown } from '@testing/pullDown'
import { currentToastText, eventually, screenText, see, seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'

test('a device stays in the list until it is certain that the server has deleted it', async () => {
  const { backend, open } = prepareAccount()
  backend.db(verifiedDevices)[0]!.id = ''
  backend.failNext('getMyDeviceList', 400, { message: '稍后再试' })
  await open('/trustdevices')
  await seeToast('稍后再试')
  expect(screenText()).not.toContain('暂无')
  await tap('重新加载')
  await see('模拟手机')
  expect(screenText().match(/删除/g)).toHaveLength(2)

  backend.failNext('device/delete', 400, { message: '不能删除' })
  backend.failNext('device/delete', 'lost')
  // The second attempt deletes the device, but its response is lost. The third attempt must succeed, although
  // the server refuses to delete the same device again.
  for (const outcome of ['不能删除', '服务器超时', '删除数据成功']) {
    expect(screenText()).toContain('销售部平板')
    await tap('删除销售部平板')
    await tap('确认')
    await seeToast(outcome)
  }
  expect(screenText()).not.toContain('销售部平板')
})

test('the devices stay in the list if pull to refresh fails', async () => {
  const { backend } = await openAccount('/trustdevices')
  await see('模拟手机')
  backend.failNext('getMyDeviceList', 'dropped')
  pullDown()
  await see('设备列表加载失败')
  await eventually(() => expect(document.querySelector('.van-pull-refresh__loading')).toBeNull())
  expect(screenText()).toContain('模拟手机')
  expect(screenText()).not.toContain('刷新成功')
})

test('the switch for login verification stays off, because the app does not support it', async () => {
  const { router } = await openAccount('/safeloginset')
  await tap('登录安全验证')
  await seeToast('暂不支持该功能！')
  expect(statesOfSwitches()).toEqual({ 登录安全验证: false })
  await router.push('/trustmobiles')
  await see('138******01')
})

test('no error appears if the account cannot be loaded after the page for changing the mobile number', async () => {
  const { backend, shell } = await openAccount('/trustmobiles')
  await tap('更换手机号')
  backend.failNext('getUserDetailsByUserId', 400)
  shell.callsOf('nativeJump')[0]?.answer()
  await eventually(() => expect(backend.requestsTo('getUserDetailsByUserId')).toHaveLength(1))
  expect(await currentToastText()).toBe('')
})
