// Requests for the buttons that an administrator has configured for a record type: in its add form, its list
// and its detail page.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { BusinessButton, DetailButtonSet, ListButtonSet } from '../types/button'
import { nonEmptyEntries, withoutEmptyEntries } from './settingsLists'

const { get } = businessRequest

/** Returns the buttons of the add form. */
export async function getCreateButtons(route: string, menuId: string) {
  const path = address`/erp/${route}/auth/business/button/create/${menuId}`
  const answer = await get<BusinessButton[] | null>(path)
  return { ...answer, data: nonEmptyEntries(answer.data) }
}

/** Loads an object that contains several lists of buttons, and removes empty entries from the lists. */
export async function getButtonSet<ButtonSet extends object>(path: string) {
  const answer = await get<ButtonSet | null>(path)
  return { ...answer, data: answer.data && withoutEmptyEntries(answer.data) }
}

export const getButtonForList = (route: string, menuId: string) =>
  getButtonSet<ListButtonSet>(address`/erp/${route}/auth/business/button/buttonForList/${menuId}`)

export const getButtonForDetails = (route: string, id: string, menuId: string) =>
  getButtonSet<DetailButtonSet>(
    address`/erp/${route}/auth/business/button/v5/buttonForDetails/${id}/${menuId}`,
  )
