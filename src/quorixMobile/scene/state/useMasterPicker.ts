import { shallowRef, watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { useBusy } from '@/common/use/useBusy'
import { useSelection } from '@/common/use/useSelection'
import { getBusinessPermissionList } from '@/quorixMobile/foundation/api/businessApi'
import { getColumnTitleList, getMenuMetaByIdWithToast } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useListQuery } from '@/quorixMobile/foundation/records/useListQuery'
import type { ColumnTitle, MenuMeta } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SceneHolder } from './useScene'

const PAGE_SIZE = 25

/**
 * The records of the shown view's master menu. Until that menu changes, keyword, rows and mark stay. The choice is for
 * the view in which it was asked for: with another one it closes.
 */
export function useMasterPicker(holder: SceneHolder) {
  const isOpen = shallowRef(false)
  const menu = shallowRef<MenuMeta>()
  /** Unknown after a failure. The titles of the records can be told apart without them. */
  const columns = shallowRef<ColumnTitle[]>()
  const keyword = shallowRef('')
  const chosen = useSelection({ keyOf: ({ id }: BusinessRecord) => id, multiple: false })
  const query = useListQuery({
    route: () => menu.value?.instantRoute ?? '',
    firstQuery: {},
    request: getBusinessPermissionList,
    pageSize: PAGE_SIZE,
  })

  async function readColumns(menuId: string) {
    try {
      return (await getColumnTitleList(menuId)).data ?? []
    } catch (error) {
      alreadyShown(error)
      return undefined
    }
  }

  function begin(next: MenuMeta, menuId: string) {
    menu.value = next
    keyword.value = ''
    chosen.clear()
    query.change({ menuId, currentApplicationId: next.erpApplicationId, currentModuleId: menuId })
    query.search('')
  }

  const { run } = useBusy()
  /** A failed reading of the menu opens nothing. */
  const open = () =>
    run(async () => {
      const { menuId } = holder.master.value
      const viewId = holder.viewId.value
      if (!menuId) return
      const known = menu.value?.menuId === menuId ? menu.value : undefined
      try {
        if (!known || !columns.value) {
          const [meta, titles] = await whileLoading(() =>
            Promise.all([
              known ?? getMenuMetaByIdWithToast(menuId).then(({ data }) => data),
              readColumns(menuId),
            ]),
          )
          if (viewId !== holder.viewId.value) return
          columns.value = titles
          if (!known) begin(meta, menuId)
        }
        isOpen.value = true
      } catch (error) {
        alreadyShown(error)
      }
    })

  watch(holder.viewId, () => (isOpen.value = false))

  /** True once the view shows what belongs to the marked record. */
  async function confirm(): Promise<boolean> {
    const [record] = chosen.selected.value
    return !!record && (await holder.chooseMaster(record.id, menu.value?.instantRoute))
  }

  return { isOpen, menu, columns, keyword, chosen, query, open, confirm }
}

export type MasterPickerState = ReturnType<typeof useMasterPicker>
