// Tests that every field type of the desktop must pass. A new type needs a row in `SAMPLES`.
import { customerLinkValue } from '@simulator/data/menus/customerRecords'
import { openForm, setDefaultFormShell, widget } from '@testing/form'
import { screenText } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { WidgetOptions } from '../../core/types'
import { desktopWidgets } from '../registry'

setDefaultFormShell('desktop')
const choices = {
  showLabel: true,
  options: [
    { value: 'a', label: '甲' },
    { value: 'b', label: '乙' },
  ],
}
const columns = { options: [widget('input', '品名')] }
const groups: object = { options: [{ groupId: 'group-1', groupName: '电梯班组' }] }
const PEOPLE_LISTS = { isSendMessage: true, sendMessageSelect: true }
const file = { id: 'site-campus', name: '校园.jpg', size: 1000, percent: 100 }

/** The options and a typical value of each field type. */
const SAMPLES: Record<string, [WidgetOptions, unknown]> = {
  applicationSelect: [{}, [{ componentId: 'app-assets', componentName: '设备维保', componentType: '5' }]],
  associationinput: [choices, [{ type: 'b', value: '1' }]],
  baiduMap: [{}, { lng: '120.1', lat: '30.2', locationName: '东门', addressComponents: {} }],
  blank: [{}, '值'],
  blocktitle: [{}, ''],
  board: [{ showStyle: 'dialog' }, [{ boardId: 'board-urgent', boardName: '紧急抢修' }]],
  businessgroup: [{ showStyle: 'checkbox', ...groups }, [{ groupId: 'group-2', groupName: '暖通班组' }]],
  businessinput: [{}, customerLinkValue(1)],
  businessobject: [{}, { name: '样品测试', desc: '等待结果' }],
  button: [{ buttonName: '打印', isShowAdd: true, isShowQuery: true }, ''],
  cascader: [choices, ['a']],
  checkbox: [choices, ['b', 'gone']],
  color: [{}, '#ff0000'],
  component: [{ template: '<b>{{ dataModel }}</b>' }, '值'],
  custom: [{}, '值'],
  date: [{ type: 'date', format: 'yyyy-MM-dd', valueFormat: 'yyyy-MM-dd' }, '2026-05-04'],
  daterange: [{ type: 'date' }, { rangeStart: '2026-05-04', rangeEnd: '' }],
  enterprise: [{}, [{ id: 'registered-1', name: '安泰电梯维保有限公司' }]],
  evaluate: [{}, { comment: [{ parentLabel: '质量', label: '<b>好' }], content: 'ok' }],
  fileupload: [{}, [file]],
  fuwenben: [{}, '<p>各位同事</p>'],
  html: [{}, '<b>说明</b>'],
  imageupload: [{}, [file]],
  imgnotice: [{}, ''],
  innerbusiness: [columns, [{ 品名: '椅子', businessId: 'line-1', delFlag: '0' }]],
  input: [{ maxlength: 3 }, '超过长度的文字'],
  money: [{}, '1200'],
  notice: [{}, ''],
  number: [{ min: 2, max: 5 }, 9],
  numberrange: [{}, { rangeStart: '9', rangeEnd: '' }],
  organ: [{ selectType: 'checkbox' }, [{ organId: 'organ-sales', organName: '销售部' }]],
  progress: [{ max: 100 }, 140],
  provinceCityArea: [{}, { label: ['浙江省', '杭州市'], value: ['330000', '330100'] }],
  quickreply: [choices, '同意'],
  radio: [choices, 'gone'],
  rate: [{ max: 5 }, 3],
  select: [choices, 'gone'],
  slider: [{ step: 10, max: 50 }, 33],
  switch: [{}, true],
  table: [columns, [{ 品名: '椅子', id: 'line-1' }]],
  targetselect: [{}, [{ targetId: 'item-2', targetName: '完成年度服务合同签约' }]],
  text: [{}, '说明'],
  textarea: [{}, '两\n行'],
  thirdPlugins: [{}, { businessId: 'device-101', businessName: '1 号客梯' }],
  time: [{ isRange: true }, ['08:00:00', '09:00:00']],
  user: [PEOPLE_LISTS, [{ identityId: 'identity-liqiang', userName: '李强' }]],
  userorgan: [PEOPLE_LISTS, [{ id: 'identity-liqiang', name: '李强', type: '2' }]],
  validatecode: [{}, '123456'],
}

/**
 * An empty map field requests the device's position when it opens, and so changes its value. This is
 * intended.
 */
const LOCATES_ITSELF = 'baiduMap'

const fieldsOf = (types: string[], more: WidgetOptions = {}) =>
  types.map((type) => widget(type, type, { ...SAMPLES[type]?.[0], ...more }))
const typical = Object.fromEntries(Object.entries(SAMPLES).map(([type, [, value]]) => [type, value]))

async function settle() {
  for (let turn = 0; turn < 5; turn++) {
    await new Promise((done) => setTimeout(done, 20))
    await flushPromises()
  }
}

test('every field type has a sample value in these tests', () => {
  expect(Object.keys(SAMPLES).sort()).toEqual([...desktopWidgets.types].sort())
})

test.each([
  ['nothing', () => null],
  ['an empty text', () => ''],
  ['a typical value', (type: string) => typical[type]],
])('opening a form does not change the value of any field (stored value: %s)', async (_, valueOf) => {
  const complaints = [vi.spyOn(console, 'warn'), vi.spyOn(console, 'error')]
  const types = Object.keys(SAMPLES).filter((type) => type !== LOCATES_ITSELF || valueOf(type))
  const value = Object.fromEntries(types.map((type) => [type, valueOf(type)]))
  const form = await openForm(fieldsOf(types), { value })
  await settle()
  expect(form.events).toEqual([])
  expect(form.api.isTouched).toBe(false)

  const later = Object.fromEntries(types.map((type) => [type, typical[type]]))
  form.api.setData(later)
  await settle()
  expect(await form.api.getData(false)).toMatchObject(later)
  expect(form.api.isTouched).toBe(false)
  expect(screenText()).not.toMatch(/undefined|NaN|\[object|Invalid|加载失败/)
  expect(complaints.flatMap(({ mock }) => mock.calls)).toEqual([])
})

const LOCKS: [string, Parameters<typeof openForm>[1] & { more?: WidgetOptions }][] = [
  ['disabled', { more: { disabled: true } }],
  ['read-only', { addorquery: 'query' }],
  ['in a form that may not be edited', { edit: false }],
]

test.each(LOCKS)('the user cannot change a locked field of any type: %s', async (_, { more, ...setting }) => {
  // The user may still open a file. This would open a new page.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  const types = Object.keys(SAMPLES).filter((type) => type !== 'button')
  const form = await openForm(fieldsOf(types, more), { value: typical, ...setting })
  await settle()
  const touched = document.querySelectorAll<HTMLElement>(
    '.fm-desktop :is(button, input, textarea, label, i, [role])',
  )
  for (const element of touched) {
    if (element.closest('a, :disabled')) continue
    element.dispatchEvent(new MouseEvent('click', { bubbles: true }))
    if (!element.matches('input, textarea') || (element as HTMLInputElement).readOnly) continue
    ;(element as HTMLInputElement).value = '1'
    for (const name of ['input', 'change']) element.dispatchEvent(new Event(name, { bubbles: true }))
  }
  await settle()
  expect(form.events.filter(([name]) => name === 'onOnChange')).toEqual([])
  const { button, ...unchanged } = typical
  expect(await form.api.getData(false)).toMatchObject(unchanged)
})
