import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, seeToast, tap } from '@testing/screen'
import { expect, test, vi } from 'vitest'

// The page must stay open until the user has read that the place is confirmed.
vi.unmock('@/common/ui/unreadMessage')

const startAs = (pupil: string) => prepareMainModule(`identity-${pupil}`)
const closings = (shell: ReturnType<typeof prepareMainModule>['shell']) => shell.callsOf('back')

test('the parent of an admitted child can confirm the place only once', async () => {
  const { open, backend, shell } = startAs('pupil-middle')
  const { router } = await open('/admissionResults/mobile/1/haveToken')
  await see('初一新生第二批次录取结果')
  expect(router.currentRoute.value.fullPath).toBe('/admissionStatus/mobile/noToken?planType=1')
  expect(screenText()).toContain('第一批次未录取，第二批次已录取')
  expect(screenText()).toContain('您未被江城外国语学校录取，请及时关注第二（三）批次的招生信息')
  expect(backend.requestsTo('getCheckInEndTime').map(({ path }) => path.slice(-4))).toEqual(['/2/1'])

  backend.failNext('stuResultconfirm', 400, { message: '已超过报到截止时间' })
  const refuse = holdNextResponse('stuResultconfirm')
  await tap('我要报到')
  await tap('确认')
  await tap('返回')
  await seeToast('正在保存，请稍候')
  await refuse()
  await seeToast('报到失败：已超过报到截止时间')
  expect(closings(shell)).toHaveLength(0)

  const isBusy = () => Boolean(document.querySelector('.van-button--loading'))
  async function confirm(outcome: 'dropped' | 'lost' | 400) {
    const { length } = backend.requestsTo('stuResultconfirm')
    backend.failNext('stuResultconfirm', outcome)
    await tap('我要报到')
    await tap('确认')
    await eventually(() =>
      expect([backend.requestsTo('stuResultconfirm').length, isBusy()]).toEqual([length + 1, false]),
    )
  }
  // The first attempt has not reached the server, and the second one is too late.
  await confirm('dropped')
  await confirm(400)
  expect(screenText()).toContain('我要报到')

  await confirm('lost')
  // The server may refuse the second confirmation after a lost response.
  backend.failNext('stuResultconfirm', 400)
  const release = holdNextResponse('stuResultconfirm')
  await tap('我要报到')
  await tap('确认')
  await eventually(() => expect(isBusy()).toBe(true))
  await release()
  await seeToast('报到成功')
  expect(screenText()).not.toContain('我要报到')
  expect(screenText()).toContain('已确认')
  expect(closings(shell)).toHaveLength(0)
  await eventually(() => expect(closings(shell)).toHaveLength(1))
})

test('the page says that the result of the second batch is not published yet', async () => {
  const { open } = startAs('pupil-late')
  await open('/admissionResults/mobile/1/haveToken')
  await see('初一新生第二批次录取结果还未发布录取结果，请您耐心等待~')
})

test('offers a retry if the result or the check-in deadline cannot be loaded', async () => {
  const { open, backend } = startAs('pupil-admitted')
  backend.failNext('getAdmitResult', 'dropped')
  backend.failNext('getCheckInEndTime', 'dropped')
  await open('/admissionResults/mobile/0/haveToken')
  await tap('重新加载')
  await tap('（日期加载失败，点击重试）')
  await eventually(() => expect(screenText()).toMatch(/请于\s*\d+月\d+日17:00\s*时间前到校/))
})

test('the result is shown again after the page was reloaded', async () => {
  const { open } = startAs('pupil-transfer')
  await open('/admissionssigntransfer/mobile/noToken')
  await see('小学转学学生录取结果')
  expect(screenText()).toMatch(/录取学校为：江城滨湖小学\s四年级/)
  expect(screenText()).not.toContain('我要报到')
})
