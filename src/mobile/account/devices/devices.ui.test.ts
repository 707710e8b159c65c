import { devices } from '@simulator/data/devices'
import { openAccount, prepareAccount, switches } from '@testing/account'
import { pullDown } from '@testing/pullDown'
import { eventually, screenText, see, seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'

test('a refused list is no empty one; only a device with an id can be removed, and stays if that is refused', async () => {
  const { backend, open } = prepareAccount()
  backend.db(devices)[0]!.id = ''
  backend.failNext('getMyDeviceList', 400, { message: '稍后再试' })
  await open('/trustdevices')
  await seeToast('稍后再试')
  expect(screenText()).not.toContain('暂无')
  await tap('重新加载')
  await see('模拟手机')
  expect(screenText().match(/删除/g)).toHaveLength(2)

  backend.failNext('device/delete', 400, { message: '不能删除' })
  backend.failNext('device/delete', 'lost')
  // The server refuses what it has deleted already.
  for (const outcome of ['不能删除', '服务器超时', '删除数据成功']) {
    expect(screenText()).toContain('销售部平板')
    await tap('删除销售部平板')
    await tap('确认')
    await seeToast(outcome)
  }
  expect(screenText()).not.toContain('销售部平板')
})

test('a failed pull ends, keeps the rows and claims no success', async () => {
  const { backend } = await openAccount('/trustdevices')
  await see('模拟手机')
  backend.failNext('getMyDeviceList', 'dropped')
  pullDown()
  await see('设备列表加载失败')
  await eventually(() => expect(document.querySelector('.van-pull-refresh__loading')).toBeNull())
  expect(screenText()).toContain('模拟手机')
  expect(screenText()).not.toContain('刷新成功')
})

test('the safety page promises no check that is not there', async () => {
  const { router } = await openAccount('/safeloginset')
  await tap('登录安全验证')
  await seeToast('暂不支持该功能！')
  expect(switches()).toEqual({ 登录安全验证: false })
  await router.push('/trustmobiles')
  await see('138******01')
})
