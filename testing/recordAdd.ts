import { menuOf } from '@simulator/gateways/records/recordStore'
import { expect, vi } from 'vitest'
import type { AddProps } from '@/quorixMobile/business/add/addProps'
import ErpFormAdd from '@/quorixMobile/business/add/ErpFormAdd.vue'
import type { BusinessSaveRequest } from '@/quorixMobile/foundation/types/record'
import { prepareMainModule } from './mainModule'
import { eventually } from './screen'

export const waitForForm = (): Promise<void> =>
  eventually(() => expect(document.querySelector('.wq-field')).not.toBeNull())

export const isSending = () => document.querySelector('.create-button-bar .van-button--loading') !== null

/** Waits until the form's buttons can be tapped again. */
export const waitWhileSending = (): Promise<void> => eventually(() => expect(isSending()).toBe(false))

/**
 * Prepares the form in which a user adds a record to a menu. `host` contains mock listeners for the form's
 * events. `menu` contains the menu's settings in the backend. To test other settings, change `menu` before
 * you call `open`.
 */
export function prepareAddForm(menuId = 'menu-customer') {
  const page = prepareMainModule()
  const host = { cancel: vi.fn(), handleFormSaveAfter: vi.fn() }
  const show = (props?: AddProps) => page.show(ErpFormAdd, { menuId, ...host, ...props })

  async function open(props?: AddProps) {
    const shown = await show(props)
    await waitForForm()
    return shown
  }

  const sent = (operation = 'save') =>
    page.backend.requestsTo(`/business/${operation}`).map(({ body }) => body as BusinessSaveRequest)

  return { ...page, menu: menuOf(page.backend.db, menuId), host, show, open, sent }
}
