// The phone's and the desktop's forms store people and organisations in slightly different formats. Each form
// must understand both.
import { expect } from 'vitest'
import { test } from './driver/journey'

const field = (type: string, name: string) => ({
  type,
  name,
  key: name,
  model: name,
  options: { selectType: 'checkbox' },
})

test('people selected on the phone can be removed on the desktop, and vice versa', async ({ tab, site }) => {
  const picked = (name: string) =>
    tab.getByRole('checkbox', { name, checked: true }).filter({ visible: true })
  const confirm = () => tab.getByRole('button', { name: '确定' }).filter({ visible: true }).click()
  await tab.setViewportSize({ width: 1280, height: 800 })
  await tab.goto(`${site.url}/gallery/index.html`)
  await tab.fill('#gallery-definition', JSON.stringify({ list: [field('userorgan', '抄送')] }))
  await tab.click('#gallery-open')
  await tab.getByRole('button', { name: '抄送' }).click()
  await tab.getByRole('checkbox', { name: '选择财务部' }).click()
  await tab.getByRole('tab', { name: '组织机构人员' }).click()
  await tab.getByRole('button', { name: '销售部' }).filter({ visible: true }).click()
  await tab.getByRole('checkbox', { name: '李强' }).click()
  await confirm()

  await tab.selectOption('#gallery-platform', 'desktop')
  await tab.getByText('添加人员机构').click()
  await picked('选择财务部').click()
  await tab.getByLabel('移除李强').click()
  await tab.getByRole('checkbox', { name: '选择综合办公室' }).click()
  await tab.getByRole('tab', { name: '机构人员' }).click()
  await tab.getByRole('button', { name: '销售部' }).filter({ visible: true }).click()
  await tab.getByRole('checkbox', { name: '李强' }).click()
  await confirm()
  await tab.locator('.picker-frame').waitFor({ state: 'detached' })
  expect(await tab.locator('.el-tag').allInnerTexts()).toEqual(['李强', '综合办公室'])

  await tab.selectOption('#gallery-platform', 'mobile')
  await tab.getByRole('button', { name: '抄送' }).click()
  await picked('选择综合办公室').click()
  await tab.getByRole('tab', { name: '组织机构人员' }).click()
  await tab.getByRole('button', { name: '销售部' }).filter({ visible: true }).click()
  await picked('李强').click()
  await confirm()
  await tab.getByRole('button', { name: '抄送 请选择' }).waitFor()
})
