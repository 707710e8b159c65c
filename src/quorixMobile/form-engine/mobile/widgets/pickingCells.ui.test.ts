// Tests fields with pickers and requests in a table: each must only use and change its own row.
import { storedPlace } from '@simulator/data/places'
import { openForm, widget } from '@testing/form'
import { eventually, seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'
import type { FormWidget } from '../../core/types'

const openRows = (columns: FormWidget[], rows: object[]) =>
  openForm([widget('table', '明细', { options: columns })], { menuId: 'menu-repair', value: { 明细: rows } })

test('a verification code is sent to the phone number in the same row', async () => {
  const rules = [{ pattern: '/^1\\d{10}$/', message: '须为手机号' }]
  const columns = [
    widget('input', '手机', {}, { rules }),
    widget('validatecode', '验证码', { bindModel: '手机' }),
  ]
  const form = await openRows(columns, [{ 手机: '139' }, { 手机: '13900000002' }])
  for (const button of document.querySelectorAll<HTMLElement>('.fm-model-validatecode button')) button.click()
  await seeToast('验证码发送成功！')
  expect(form.backend.requestsTo('sendValidateCode').map(({ path }) => path.slice(-11))).toEqual([
    '13900000002',
  ])
})

test('a verification code is checked with the phone number in the same row', async () => {
  const columns = [widget('input', '手机'), widget('validatecode', '验证码', { bindModel: '手机' })]
  const form = await openRows(columns, [{ 手机: '13900000001', 验证码: '000000' }, { 手机: '13900000002' }])
  await form.fill('验证码', '999999')
  expect(await form.errors()).toMatchObject([{ message: '验证码错误' }])
  expect(form.backend.requestsTo('verifyMsmValidateCode').map(({ body }) => body)).toEqual([
    { mobile: '13900000002', validateCode: '999999' },
  ])

  await form.fill('验证码', '')
  Object.assign((form.api.models.明细 as object[])[0] ?? {}, { 手机: '13900000003' })
  expect(await form.errors()).toMatchObject([{ message: '验证码错误' }])
})

test('the default value of a kanban board or location field fills only table cells without a value', async () => {
  const stored = { 看板: [{ boardId: 'board-urgent', boardName: '紧急抢修' }], 位置: storedPlace('宁波站') }
  const form = await openRows([widget('board', '看板'), widget('baiduMap', '位置')], [stored, {}])
  const filled = { 看板: [{ boardId: 'board-repair' }], 位置: { addressComponents: { street: '文三路' } } }
  await eventually(() => expect(form.api.models.明细).toMatchObject([stored, filled]))
  expect(form.backend.requestsTo('getMenuBoardList')).toHaveLength(1)
  expect(form.api.isTouched).toBe(false)
})

test.each([
  ['businessgroup', ['消防班组'], [{ groupId: 'group-4' }]],
  ['provinceCityArea', ['浙江省', '杭州市', '西湖区'], { value: ['330000', '330100', '330106'] }],
  ['applicationSelect', ['设备维保', '确定'], [{ componentId: 'app-assets' }]],
])('a picker changes only the row in which it was opened: %s', async (type, taps, chosen) => {
  const form = await openRows([widget(type, '所选')], [{ 所选: null }, { 所选: null }])
  for (const text of ['所选 请选择', ...taps]) await tap(text)
  expect(form.api.models.明细).toMatchObject([{ 所选: null }, { 所选: chosen }])
})
