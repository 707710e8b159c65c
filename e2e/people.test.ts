import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'

test('the back button closes the search first, and then the people picker', async ({ phone }) => {
  const page = await phone.launch('新增交接')
  await page.getByRole('button', { name: '接收人 请选择' }).click()
  await tap(page, '搜索')
  await expect.poll(() => page.locator('input[type=search]:focus').count()).toBe(1)
  await phone.screen.keyboard.insertText('张敏')
  await page.locator('.search-page').getByRole('checkbox', { name: '张敏' }).first().click()
  await phone.pressBack()
  await page.locator('.search-page').waitFor({ state: 'detached' })
  await see(page, '选择人员')

  await phone.pressBack()
  await seeNo(page, '选择人员')
  await page.getByRole('button', { name: '接收人 请选择' }).waitFor()
})

test('a double tap on the back arrow closes the search, but not the people picker', async ({ phone }) => {
  const page = await phone.launch('新增交接')
  await page.getByRole('button', { name: '接收人 请选择' }).click()
  await tap(page, '李强')
  await tap(page, '搜索')
  await tapTwiceInPage(page.locator('.search-page').getByText('返回'))
  await tap(page, '确定')
  await page.getByRole('button', { name: '接收人 李强' }).waitFor()

  await tap(page, '添加客户联系方式')
  await tap(page, '添加客户联系方式')
  await tapTwiceInPage(page.getByLabel('删除手机').first())
  expect(await page.getByLabel('删除手机').count()).toBe(1)
})

test('the confirm button of the people picker is visible even if the phone is in landscape format', async ({
  phone,
}) => {
  await phone.screen.setViewportSize({ width: 568, height: 320 })
  const page = await phone.launch('人员或部门')
  await page.getByRole('checkbox').first().click()
  await page.getByRole('button', { name: '已选择的' }).click()
  const button = page.getByRole('button', { name: '确定', exact: true })
  await expect
    .poll(() =>
      button.evaluate((element) => {
        const { top, bottom } = element.getBoundingClientRect()
        return top > 0 && bottom < innerHeight && document.scrollingElement?.scrollTop === 0
      }),
    )
    .toBe(true)
})
