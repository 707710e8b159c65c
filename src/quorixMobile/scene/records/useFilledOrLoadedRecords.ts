import { computed, toValue, watch, type MaybeRefOrGetter } from 'vue'
import type { Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'
import { getBusinessPermissionList } from '@/quorixMobile/foundation/api/businessApi'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SceneNode } from '../core/scene'
import type { SceneHolder } from '../state/useScene'
import { layoutOf } from './recordCells'
import { usePager } from './usePager'

/**
 * Returns the records that a menu's node shows. Usually they were loaded together with the scene. Only a menu
 * of a dashboard loads its own records here, and loads them again whenever the user may have changed records.
 */
export function useFilledOrLoadedRecords(
  source: MaybeRefOrGetter<SceneNode>,
  pageSize: number,
  { saveCount, viewId, keepRecords }: Pick<SceneHolder, 'saveCount' | 'viewId' | 'keepRecords'>,
) {
  const node = computed(() => toValue(source))
  const isAlone = node.value.nodeType === 'alonemenu'
  const hasPager = isAlone && layoutOf(node.value) === 'table'
  /** The view that contains this node. When a response arrives, the user may already see another view. */
  const inView = viewId.value
  let instantRoute = node.value.instantRoute

  async function load(paging: Paging) {
    const { menuId = '', erpApplicationId } = node.value
    instantRoute ||= (await getMenuMetaById(menuId)).data?.instantRoute ?? ''
    const query = { currentApplicationId: erpApplicationId, currentModuleId: menuId, menuId, ...paging }
    return (await getBusinessPermissionList(instantRoute, paging, query)).data
  }

  const list = usePagedList({ load, pageSize, keyOf: ({ id }) => id })
  const pager = usePager(load, pageSize)
  function reload() {
    if (hasPager) void pager.show(pager.pageNum.value)
    else if (isAlone) void list.reload()
  }
  reload()
  watch(saveCount, reload, { flush: 'sync' })

  // The node contains the records that are shown. The two watchers below keep it equal to the loaded rows: the
  // first one copies loaded rows into the node, the second one copies changes of the node into the list. They
  // do not trigger each other endlessly, because the first one ignores rows that are already in the node.
  const records = computed(() => node.value.businessList ?? [])
  const loaded = hasPager ? pager : list
  watch(loaded.rows, (businessList: BusinessRecord[]) => {
    if (businessList !== node.value.businessList)
      keepRecords(inView, node.value, { businessList, businessCount: loaded.total.value, instantRoute })
  })
  // Updates the list when other code has changed the records in the node. If the records were removed, for
  // example because the user has chosen another master menu, they are loaded again.
  watch(
    () => isAlone && node.value.businessList,
    (held) => {
      if (!held) reload()
      // A list needs the changed rows, because it appends the next page to them. A table replaces all rows.
      else if (!hasPager) list.rows.value = held
    },
  )

  return {
    records,
    count: computed(() => node.value.businessCount ?? 0),
    /** Only set for a dashboard menu with cards or lines. It can load more records at the end of the list. */
    list: isAlone && !hasPager ? list : undefined,
    /** Only set for a dashboard menu with a table. It shows one page at a time. */
    pager: hasPager ? pager : undefined,
    /**
     * True if the node does not contain all records that belong to the master record (the record that the
     * view is about). The user can open the menu's list to see all of them.
     */
    hasMoreInList: computed(
      () => !isAlone && !!node.value.subRelation && records.value.length < (node.value.businessCount ?? 0),
    ),
  }
}

export type NodeRecordPages = ReturnType<typeof useFilledOrLoadedRecords>
