import { shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { useSelection } from '@/common/use/useSelection'
import { getBusinessPermissionList } from '@/quorixMobile/foundation/api/businessApi'
import { getColumnTitleList, getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useListQuery } from '@/quorixMobile/foundation/records/useListQuery'
import type { ColumnTitle, MenuMeta } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SceneHolder } from './useScene'

const PAGE_SIZE = 25

/** The records of the shown view's master menu. Until that menu changes, keyword, rows and mark stay. */
export function useMasterPicker(holder: SceneHolder) {
  const isOpen = shallowRef(false)
  const menu = shallowRef<MenuMeta>()
  const columns = shallowRef<ColumnTitle[]>([])
  const keyword = shallowRef('')
  const chosen = useSelection({ keyOf: ({ id }: BusinessRecord) => id, multiple: false })
  const query = useListQuery({
    route: () => menu.value?.instantRoute ?? '',
    firstQuery: {},
    request: getBusinessPermissionList,
    pageSize: PAGE_SIZE,
  })

  async function readMenu(menuId: string) {
    const [meta, titles] = await Promise.all([getMenuMetaById(menuId), getColumnTitleList(menuId)])
    menu.value = meta.data
    columns.value = titles.data ?? []
    keyword.value = ''
    chosen.clear()
    query.change({ menuId, currentApplicationId: meta.data.erpApplicationId, currentModuleId: menuId })
    query.search('')
  }

  const { run } = useBusy()
  /** A failed reading of the menu opens nothing. */
  const open = () =>
    run(async () => {
      const { menuId } = holder.master.value
      if (!menuId) return
      try {
        if (menu.value?.menuId !== menuId) await readMenu(menuId)
        isOpen.value = true
      } catch (error) {
        alreadyShown(error)
      }
    })

  /** True once the view shows what belongs to the marked record. */
  async function confirm(): Promise<boolean> {
    const [record] = chosen.selected.value
    return !!record && (await holder.chooseMaster(record.id, menu.value?.instantRoute))
  }

  return { isOpen, menu, columns, keyword, chosen, query, open, confirm }
}

export type MasterPickerState = ReturnType<typeof useMasterPicker>
