// The three screens of a customer. `roundTrips` is the length of the chain of requests that each must keep in order.
import type { Page } from 'playwright-core'
import { listUrl, pageUrl } from './pages'
import { watchRest } from './waves'

/** The menu; then its columns and records. */
export const list = { name: 'List', url: listUrl('menu-customer'), content: '.record-card', roundTrips: 2 }

/** The record; its menu; its buttons. */
export const detail = {
  name: 'Detail',
  url: pageUrl('quorixMobile', '/nativeload/businessdetails/customer/customer-1'),
  taps: ['.record-card'],
  content: '.fm-form .wq-field',
  roundTrips: 3,
}

/** The menu; its buttons. */
export const addForm = {
  name: 'Add form',
  url: pageUrl('quorixMobile', '/nativeload/businessAdd/menu-customer/2'),
  taps: ['.record-list .add-sign', '.van-popover__action'],
  content: '.fm-form .wq-field',
  roundTrips: 2,
}

export const recordViews = [detail, addForm]
export type RecordView = typeof detail

/** Opens the list and leaves it alone, as a user does who reads the rows. */
export async function openListAtRest(page: Page) {
  const rest = watchRest(page)
  await page.goto(list.url)
  await page.locator('.record-list .add-sign').waitFor()
  await rest()
  return rest
}

export async function tapOpen(page: Page, { taps }: RecordView) {
  for (const selector of taps) await page.locator(selector).first().click()
}
