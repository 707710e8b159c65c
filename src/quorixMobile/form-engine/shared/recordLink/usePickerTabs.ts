import { shallowReactive, shallowRef } from 'vue'
import type { PickerSettings } from './pickerSettings'
import type { LinkQuery } from './types'

/** The tabs of a record picker. Each menu that the administrator has configured has its own tab. */
export function usePickerTabs({ dataSourceInfo, defQuery = {}, beforeGetList }: PickerSettings) {
  const { menuDialogList: menus = [] } = dataSourceInfo
  const currentMenuId = shallowRef(menus[0]?.menuId ?? '')
  /**
   * The queries of the tabs that the user has opened, by menu id. Each query contains the conditions of the form field
   * that opened the picker. All these tabs stay rendered.
   */
  const queries = shallowReactive<Record<string, LinkQuery>>({ [currentMenuId.value]: defQuery })

  function switchTo(menuId: string) {
    const query = queries[menuId] ?? beforeGetList?.(menuId) ?? {}
    if (!query) return
    queries[menuId] = query
    currentMenuId.value = menuId
  }

  return { menus, currentMenuId, queries, switchTo }
}
