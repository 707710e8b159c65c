// The three screens for a customer: the list, the detail view and the add form. `roundTrips` says how many
// times a screen has to wait for the server before it displays its content.
import type { Page } from 'playwright-core'
import { listUrl, pageUrl } from './pages'
import { watchRest } from './waves'

/** The first round trip loads the menu, the second one its columns and records. */
export const list = { name: 'List', url: listUrl('menu-customer'), content: '.record-card', roundTrips: 2 }

/** The three round trips load the record, then its menu, then the menu's buttons. */
export const detail = {
  name: 'Detail',
  url: pageUrl('quorixMobile', '/nativeload/businessdetails/customer/customer-1'),
  taps: ['.record-card'],
  content: '.fm-form .wq-field',
  roundTrips: 3,
}

/** The two round trips load the menu, then its buttons. */
export const addForm = {
  name: 'Add form',
  url: pageUrl('quorixMobile', '/nativeload/businessAdd/menu-customer/2'),
  taps: ['.record-list .add-sign', '.van-popover__action'],
  content: '.fm-form .wq-field',
  roundTrips: 2,
}

export const recordViews = [detail, addForm]
export type RecordView = typeof detail

/**
 * Opens the list and waits until it has finished loading, as if the user first reads the rows. Returns a
 * function that waits until the page is idle again.
 */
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
