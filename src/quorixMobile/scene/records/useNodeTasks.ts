import { toValue, watch, type MaybeRefOrGetter } from 'vue'
import { useTaskPages } from '@/quorixMobile/foundation/work/useTaskPages'
import type { SceneNode } from '../core/scene'
import type { SceneHolder } from '../state/useScene'

/**
 * The approval tasks of an apply node's records. They are read again when a fill brings other records, and after each
 * save, which may have begun or ended one.
 */
export function useNodeTasks(
  source: MaybeRefOrGetter<SceneNode>,
  pageSize: number,
  { saveCount }: Pick<SceneHolder, 'saveCount'>,
) {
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
  watch(saveCount, () => toValue(source).businessIds?.length && void pages.reload())
  return pages
}
