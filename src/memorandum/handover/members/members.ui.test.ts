import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMemo } from '@testing/memorandum'
import { eventually, see, tap } from '@testing/screen'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import UserSelect from './UserSelect.vue'

const MEMBERS = '/getOrganAndUserByOrganId'

const namesOf = (selector: string) =>
  [...document.querySelectorAll(`.tree-line ${selector} .van-ellipsis`)].map((name) => name.textContent)

const seeOpen = (...names: string[]) =>
  eventually(() => expect(namesOf('[aria-expanded=true]')).toEqual(names))

const shownChoice = () => document.querySelector('.form-row:last-of-type .form-row__value')?.textContent

async function openPicker() {
  const page = await prepareMemo().open('/immediate/memo-gifts')
  await tap('参与人员')
  await see('销售部')
  return page
}

test('people are listed in the order in which they were ticked', async () => {
  const { shell } = await openPicker()
  for (const text of ['财务部', '张敏', '销售部', '李强', '王芳']) await tap(text)
  expect(namesOf(':disabled')).toEqual(['王芳'])
  await see('已选择：2 人')
  await tap('确定')
  expect(shownChoice()).toBe('张敏,李强')

  await tap('参与人员')
  await seeOpen('销售部')
  await tap('李强')
  await see('已选择：1 人')
  shell.pressBack()
  await tap('参与人员')
  await see('已选择：2 人')
  expect(namesOf('[aria-checked=true]')).toEqual(['李强'])

  for (const text of ['李强', '财务部', '张敏', '确定']) await tap(text)
  expect(shownChoice()).toBe('请选择')
})

test('only one organisation is expanded at a time', async () => {
  const page = await openPicker()
  const release = holdNextResponse(MEMBERS)
  await tap('财务部')
  await tap('销售部')
  await release()
  await seeOpen('销售部')

  await tap('销售部')
  await seeOpen()
  const asked = page.sent(MEMBERS).map(({ query }) => query.get('organId'))
  expect(asked.slice(1)).toEqual(['organ-finance', 'organ-sales', 'organ-sales'])
})

test('people in a team inside a department can be chosen', async () => {
  await openPicker()
  for (const organ of ['销售部', '华东大区', '杭州组']) await tap(organ)
  await seeOpen('销售部', '华东大区', '杭州组')
  const person = namesOf('[aria-checked]')[0] ?? ''
  await tap(person)
  await tap('华东大区')
  await seeOpen('销售部')
  await tap('财务部')
  await seeOpen('财务部')
  await tap('确定')
  expect(shownChoice()).toBe(person)
})

test('people stay ticked if another organisation fails to load', async () => {
  const page = await prepareMemo().open('/immediate/memo-gifts')
  page.backend.failNext('/getUserEnterpriseList', 'dropped')
  for (const text of ['参与人员', '刷新', '销售部', '李强']) await tap(text)

  page.backend.failNext(MEMBERS, 500)
  await tap('财务部')
  await see('刷新')
  await seeOpen('销售部')
  await tap('刷新')
  await seeOpen('财务部')
  await see('已选择：1 人')
})

test('nobody else can be ticked after the maximum number is reached', async () => {
  prepareMemo()
  const organList = ['甲一', '乙二', '丙三'].map((userName) => ({ type: '2', id: userName, userName }))
  const props = { show: true, organList, preselected: [], selectLength: 2, disabledUserId: 'me' }
  mount(UserSelect, { props, attachTo: document.body })
  await tap('甲一')
  await tap('丙三')
  expect(namesOf(':disabled')).toEqual(['乙二'])
  await tap('甲一')
  expect(namesOf(':disabled')).toEqual([])
})
