import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'
import { swipeLeft } from './driver/swipeLeft'

test('the alumni directory does not show private details of other people', async ({ phone }) => {
  await phone.signInAs('identity-zhaolei')
  let page = await phone.open('/mobile/nonstaff/index?dataSource=0004')
  await swipeLeft(page.locator('.van-swipe-cell', { hasText: '高中部' }).last())
  await page.getByRole('button', { name: '机构信息', exact: true }).first().click()

  page = await phone.top('/nonstaff/organDetail')
  await see(page, /两万多名毕业生/)
  await tap(page, '置顶')
  await see(page, '取消置顶')
  await tap(page, '返回')

  page = await phone.top('/nonstaff/index?')
  await expect.poll(() => page.getByText('高中部').count()).toBe(2)
  await page.getByText('高中部').last().click()
  await tap(page, '2008届')
  await tap(page, '高三（1）班')
  await page.getByText('陆佳').click()

  page = await phone.top('/nonstaff/detail')
  await see(page, '***')
  await see(page, '加为好友')
})
