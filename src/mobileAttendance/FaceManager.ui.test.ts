import { facePhotos } from '@simulator/data/attendance'
import { screenText, see, tap } from '@testing/screen'
import { openSmallModule, prepareSmallModule } from '@testing/smallModule'
import { expect, test } from 'vitest'
import { mobileAttendanceModule } from './module'

const openAs = (identityId: string) => openSmallModule(mobileAttendanceModule, '/faceManager', { identityId })

test('the page says that only an administrator can delete a registered face', async () => {
  const { shell } = await openAs('identity-liqiang')
  await see('考勤组： 总部固定班、销售外勤、节假日值班')
  await see('已录入')
  await tap('修改人脸')
  await see('联系管理员，删除人脸后，再重新录入')
  expect(shell.sent('nativeJump')).toEqual([])
})

test('the page shows 已录入 after the user has registered a face', async () => {
  const { shell, backend } = await openAs('identity-wangfang')
  await tap('录入人脸')
  expect(shell.sent('nativeJump')).toMatchObject([
    { path: 'index.html#/face?type=manager', query: { localKey: 'faceTrack' } },
  ])
  backend.db(facePhotos)['identity-wangfang'] = 'portrait-woman-1'
  backend.failNext('queryFacePhoto', 'dropped')
  shell.callsOf('nativeJump')[0]?.answer()
  await see('加载失败')
  expect(screenText()).not.toContain('录入人脸')
  await tap('人脸信息加载失败，点击重试')
  await see('已录入')
})

test.each([500, 400, 'broken'] as const)(
  'the page shows an error if the registered face fails to load (%s)',
  async (fault) => {
    const page = prepareSmallModule(mobileAttendanceModule, { identityId: 'identity-liqiang' })
    page.backend.failNext('queryFacePhoto', fault)
    await page.open('/faceManager')
    await see('加载失败')
    expect(screenText()).not.toMatch(/暂未录入|录入人脸|修改人脸/)
  },
)
