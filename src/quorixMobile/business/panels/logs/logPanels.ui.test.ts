import { prepareRecordDetail } from '@testing/recordDetail'
import { detailPanelOnScreen } from '@testing/recordPanels'
import { eventually, see, tap } from '@testing/screen'
import { expect, test } from 'vitest'

test('a withdrawn announcement ("发布") is listed as unpublished', async () => {
  const publications = detailPanelOnScreen('发布')
  const statuses = () => publications.rows().map((row) => row.slice(-3))
  await prepareRecordDetail().open()
  await eventually(() => expect(statuses()).toEqual(['已发布', '未发布', '未发布']))

  await tap('云栖智能进入方案评审阶段')
  await tap('撤回')
  await tap('确认')
  await eventually(() => expect(statuses()).toEqual(['未发布', '未发布', '未发布']))
})

test('the reminders stay visible if they cannot be reloaded', async () => {
  const reminders = detailPanelOnScreen('提醒')
  const { backend, open } = prepareRecordDetail()
  await open()
  await reminders.seeRows(5)
  expect(reminders.rows()[0]).toMatch(/\d\d:\d\d(:00)?提醒$/)

  await tap('查看提醒')
  await see('修改提醒')
  backend.failNext('/queryMyRemindingListByBusinessId', 'dropped')
  await tap('删除')
  await eventually(() => expect(reminders.text()).toContain('加载失败'))
  await reminders.seeRows(5)
  await reminders.tap('加载失败')
  await reminders.seeRows(4)
})
