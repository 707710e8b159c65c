import { openForm, setDefaultFormShell, widget } from '@testing/form'
import { holdNextResponse } from '@testing/holdNextResponse'
import { eventually, screenText, see, tap } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'

setDefaultFormShell('desktop')

const liqiang = { identityId: 'identity-liqiang', userName: '李强', roleName: '负责人' }
const zhangmin = { identityId: 'identity-zhangmin', userName: '张敏' }
const FILLS = { selectType: 'radio', isQueryBase: true, queryBaseKeys: { phoneKey: '电话' } }
const contentOf = (item: HTMLElement) => item.querySelector('.el-form-item__content')?.textContent.trim()

test('a people field changes only when the user confirms the dialog', async () => {
  const form = await openForm([widget('user', '成员')], { value: { 成员: [liqiang] } })
  await tap('添加人员')
  await tap('张敏')
  await tap('取消')
  expect(form.events).toEqual([])

  await tap('添加人员')
  await see('已选择：1')
  await tap('张敏')
  await tap('确定')
  expect(form.api.models.成员).toMatchObject([liqiang, zhangmin])

  const [first] = form.itemOf('成员').querySelectorAll<HTMLElement>('.el-tag__close')
  first?.click()
  await flushPromises()
  expect(form.api.models.成员).toMatchObject([zhangmin])
  await tap('添加人员')
  await tap('清空')
  await tap('确定')
  expect(form.api.models.成员).toEqual([])
})

test('a field with hundreds of people shows only the first 30 at first', async () => {
  const people = Array.from({ length: 400 }, (_, at) => ({ identityId: `i${at}`, userName: `员工${at}` }))
  const form = await openForm([widget('user', '成员')], { value: { 成员: people } })
  const tags = () => form.itemOf('成员').querySelectorAll('.el-tag').length
  expect(tags()).toBe(30)
  await tap('还有 370 项')
  expect(tags()).toBe(330)
  expect(form.api.models.成员).toHaveLength(400)
})

const path = '青禾科技有限公司 / 销售部 / 华东大区'
const cutPath = '青禾科技有限公司 / 销售部 ...'
const organ = { organId: 'organ-sales-east', organName: '华东大区', organNames: path }
const userNames = `${path}/李强`

test.each([
  ['user', { isRole: true }, liqiang, '李强(负责人)', '李强'],
  ['user', { isAllPath: true }, { ...liqiang, userNames }, userNames, '青禾科技有限公司 / 销售部 ...'],
  [
    'userorgan',
    { isRole: true },
    { id: 'a', name: '李强', roleName: '负责人', type: '2' },
    '李强(负责人)',
    '李强',
  ],
  ['organ', { isAllPath: true }, organ, cutPath, cutPath],
  ['organ', {}, organ, '华东大区', '华东大区'],
])(
  'the settings decide whether people and organisations are shown as tags or as text: %s, %j',
  async (type, options, entry, apart, line) => {
    const value = { 标签: [entry], 一行: [entry, entry], 锁定: [entry], 空的: [] }
    const form = await openForm(
      [
        widget(type, '标签', options),
        widget(type, '一行', { ...options, showText: true }),
        widget(type, '锁定', { ...options, showText: true, busDisabled: true }),
        widget(type, '空的', { ...options, busDisabled: true }),
      ],
      { value },
    )
    const texts = () => Object.keys(value).map((name) => contentOf(form.itemOf(name)))
    expect(texts()).toEqual([expect.stringContaining(apart), `${line}、${line}`, apart, ''])
    form.props.addorquery = 'query'
    await flushPromises()
    expect(texts()).toEqual([apart, apart + apart, apart, '--'])
  },
)

test('the phone number in the form belongs to the person who was selected last', async () => {
  const form = await openForm([widget('user', '负责人', FILLS), widget('input', '电话')])
  const release = holdNextResponse(liqiang.identityId)
  for (const name of ['李强', '张敏']) {
    await tap('添加人员')
    await tap(name)
    await tap('确定')
  }
  await release()
  await eventually(() => expect(form.api.models.电话).toBe('13800000003'))

  form.props.addorquery = 'query'
  await flushPromises()
  form.api.setData({ 负责人: [liqiang] })
  expect(await form.api.getData()).toMatchObject({ 电话: '13800000003' })
})

test('the user can change the checkboxes 发送消息 (send message) and 参与人 (participant) of a people field', async () => {
  const boxes = { isSendMessage: true, sendMessageSelect: true, isPartyUser: true, partyUserSelect: true }
  const form = await openForm([
    widget('user', '成员', { ...boxes, sendMessageSelectDef: true }),
    widget('table', '名单', { options: [widget('user', '组长', boxes)] }),
  ])
  expect(screenText().match(/发送消息/g)).toHaveLength(1)
  await tap('发送消息')
  await tap('参与人')
  expect(await form.api.getData()).toMatchObject({ wqspPartyUserFields: ['成员'] })
})
