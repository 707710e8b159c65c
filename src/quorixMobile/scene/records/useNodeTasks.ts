import { toValue, watch, type MaybeRefOrGetter } from 'vue'
import { useTaskPages } from '@/quorixMobile/foundation/work/useTaskPages'
import type { SceneNode } from '../core/scene'

/** The approval tasks of an apply node's records. They are read again when a fill brings other records. */
export function useNodeTasks(source: MaybeRefOrGetter<SceneNode>, pageSize: number) {
  const pages = useTaskPages(
    () => {
      const { businessIds, menuId } = toValue(source)
      return { bizIds: businessIds, taskQueryType: '02', currentModuleId: menuId }
    },
    { pageSize },
  )
  watch(
    () => toValue(source).businessIds?.join() ?? '',
    (ids) => {
      pages.clear()
      if (ids) void pages.reload()
    },
    { immediate: true },
  )
  return pages
}
