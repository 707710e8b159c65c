import { prepareMainModule } from '@testing/mainModule'
import { see, screenText, tap, currentToastText } from '@testing/screen'
import { expect, test } from 'vitest'
import HelpIndex from './HelpIndex.vue'
import HelpPanel from './HelpPanel.vue'

test('the help panel stays blank if its text cannot be loaded', async () => {
  const { backend, show } = prepareMainModule()
  backend.failNext('getH5HelpConfigByCode', 500)
  await show(HelpPanel, { helpCode: 'organ_help' })
  expect(screenText().trim()).toBe('')
  await show(HelpPanel, { helpCode: 'setting_customer_service' })
  await see('如何设置企业客服')
  expect(screenText()).not.toContain('查看我的任务')
})

test('the buttons of a help article open other pages', async () => {
  const { shell, show } = prepareMainModule()
  await show(HelpIndex, { helpCode: 'organ_help' })
  await tap('设置组织机构')
  await tap('工作日历')
  await tap('分享给同事')
  expect(shell.sent('gonextcontain')).toMatchObject([
    { tokenFlag: '0', targetType: '0', localKey: 'quorixMobile', localUrl: 'index.html#/setUpOrgan' },
    { tokenFlag: '0', targetType: '0', localKey: 'memorandum', localUrl: 'index.html#/daycalendar' },
  ])
  const share = { helpCode: 'organ_help', shareType: '6', keywordValue: '如何设置组织机构' }
  expect(shell.sent('goToNativePage')).toEqual([{ type: '3', title: '如何设置组织机构', params: share }])
})

test('a help article can be loaded again after an error', async () => {
  const { backend, show } = prepareMainModule()
  backend.failNext('getH5HelpConfigByCode', 500)
  await show(HelpIndex, { helpCode: 'setting_customer_service' })
  expect(await currentToastText()).not.toBe('')
  await tap('重新加载')
  await see('查看我的任务')
  expect(screenText()).not.toContain('如何设置企业客服')
})
