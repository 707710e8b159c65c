import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, seeToast, tap } from '@testing/screen'
import { beforeEach, expect, it } from 'vitest'

const LIST = '/taskreportinfo/mobile/task-fair/haveToken'
const PLANTED = '演示设备到货六台'

let page: ReturnType<typeof prepareMainModule>
beforeEach(() => void (page = prepareMainModule()))

const reports = () => [...document.querySelectorAll<HTMLElement>('.task-report')]
const buttonsNamed = (label: string) => document.querySelectorAll<HTMLElement>(`[aria-label="${label}"]`)

it('URLs in the text of a report are not loaded automatically', async () => {
  await page.open(LIST)
  await see(PLANTED)
  await see('工作周报')
  await see('现场洽谈')
  await see('下一步-')
  expect(page.backend.requests.map(({ path }) => path.split('/').at(-2))).toEqual([
    'getTaskReportListByTaskId',
  ])

  await tap('展会筹备会纪要.txt')
  expect(page.shell.sent('downLoadPageMethod')).toMatchObject([{ fileId: 'document-minutes' }])
})

it('a report disappears only after the server has deleted it', async () => {
  await page.open(LIST)
  await see(PLANTED)
  const count = reports().length
  // The first request never reaches the server. So when the server refuses the second one, that does not mean
  // that the report is already deleted.
  for (const [fault, text] of [
    ['dropped', '您的网络好像不太给力，请稍后重试'],
    [500, '系统错误，请联系管理员！'],
  ] as const) {
    page.backend.failNext('deleteBatch', fault)
    buttonsNamed('删除报告')[1]?.click()
    await tap('确认')
    await seeToast(text)
    expect(reports()).toHaveLength(count)
  }

  buttonsNamed('删除报告')[1]?.click()
  await tap('确认')
  await eventually(() => expect(reports()).toHaveLength(count - 1))
  expect(screenText()).not.toContain(PLANTED)
  expect(page.backend.requestsTo('deleteBatch')[2]?.body).toEqual({ businessIds: ['fair-report-planted'] })
  expect(page.shell.callsOf('reload')).toHaveLength(1)
})

it('there are no delete buttons if the native app forbids deleting', async () => {
  await page.open(LIST)
  await see(PLANTED)
  page.store.setHeadHeight({ disable: '1' })
  await eventually(() => expect(buttonsNamed('删除报告')).toHaveLength(0))
})
