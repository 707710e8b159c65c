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
 * The records of a menu's node, which holds them. Those of a dashboard menu are loaded here, and again after each save:
 * a table shows one page at a time, cards and lines grow. Those of any other menu came with the scene.
 */
export function useNodeRecords(
  source: MaybeRefOrGetter<SceneNode>,
  pageSize: number,
  { saveCount, viewId, keepRecords }: Pick<SceneHolder, 'saveCount' | 'viewId' | 'keepRecords'>,
) {
  const node = computed(() => toValue(source))
  const isAlone = node.value.nodeType === 'alonemenu'
  const hasPager = isAlone && layoutOf(node.value) === 'table'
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
  watch(saveCount, reload)

  const records = computed(() => node.value.businessList ?? [])
  const loaded = hasPager ? pager : list
  watch(loaded.rows, (businessList: BusinessRecord[]) => {
    if (businessList !== node.value.businessList)
      keepRecords(inView, node.value, { businessList, businessCount: loaded.total.value, instantRoute })
  })
  // A host may change them too, and the next page follows on those. Another master menu takes them away.
  watch(
    () => isAlone && node.value.businessList,
    (held) => {
      if (held) list.rows.value = held
      else reload()
    },
  )

  return {
    records,
    count: computed(() => node.value.businessCount ?? 0),
    /** For a growing dashboard menu. */
    list: isAlone && !hasPager ? list : undefined,
    /** For a dashboard menu's table. */
    pager: hasPager ? pager : undefined,
    /** The scene brought only the first of the records that belong to its master: the menu's own list has them all. */
    hasMoreInList: computed(
      () => !isAlone && !!node.value.subRelation && records.value.length < (node.value.businessCount ?? 0),
    ),
  }
}

export type NodeRecordPages = ReturnType<typeof useNodeRecords>
