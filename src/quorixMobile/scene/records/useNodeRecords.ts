import { computed, toValue, watch, type MaybeRefOrGetter } from 'vue'
import type { Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'
import { getBusinessPermissionList } from '@/quorixMobile/foundation/api/businessApi'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { SceneNode } from '../core/scene'
import { layoutOf } from './recordCells'
import { usePager } from './usePager'

/**
 * The records of a menu's node. Those of a dashboard menu are loaded here: a table shows one page at a time, cards and
 * lines grow. Those of any other menu came with the scene.
 */
export function useNodeRecords(
  source: MaybeRefOrGetter<SceneNode>,
  pageSize: number,
  /** Whenever it changes, they are loaded again. */
  saveCount: () => number | undefined,
) {
  const node = computed(() => toValue(source))
  const isAlone = node.value.nodeType === 'alonemenu'
  const hasPager = isAlone && layoutOf(node.value) === 'table'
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
  watch(saveCount, reload)

  const held = computed(() => node.value.businessList ?? [])
  const records = computed(() => (!isAlone ? held.value : hasPager ? pager.rows.value : list.rows.value))
  const count = computed(() =>
    !isAlone ? (node.value.businessCount ?? 0) : hasPager ? pager.total.value : list.total.value,
  )

  return {
    records,
    count,
    /** For a growing dashboard menu. */
    list: isAlone && !hasPager ? list : undefined,
    /** For a dashboard menu's table. */
    pager: hasPager ? pager : undefined,
    /** The scene brought only the first of the records that belong to its master: the menu's own list has them all. */
    hasMoreInList: computed(() => !isAlone && !!node.value.subRelation && records.value.length < count.value),
  }
}

export type NodeRecordPages = ReturnType<typeof useNodeRecords>
