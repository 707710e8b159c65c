import { shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { getBusinessPermissionList } from '../api/businessApi'
import { getColumnTitleList, getMenuMetaById } from '../api/menuMetaApi'
import type { ColumnTitle } from '../types/menu'
import { useListQuery } from './useListQuery'

/** The records of a menu that the user may see, with the menu's columns. */
export function useBindableRecords(menuId: string) {
  const columns = shallowRef<ColumnTitle[]>([])
  let route = ''

  const query = useListQuery({
    route: () => route,
    firstQuery: {
      currentModuleId: menuId,
      keywordValue: '',
      identityIds: [],
      organIds: [],
      menuId,
      labelId: '',
      searchValueList: [],
    },
    // The menu is asked for as a part of the first page, so that the list's retry also covers its failure.
    async request(_, paging, body) {
      route ||= (await getMenuMetaById(menuId)).data.instantRoute
      return getBusinessPermissionList(route, paging, body)
    },
  })

  getColumnTitleList(menuId).then(({ data }) => (columns.value = data ?? []), alreadyShown)
  void query.pages.reload()
  return { columns, query }
}
