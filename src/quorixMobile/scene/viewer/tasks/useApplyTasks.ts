import { watch } from 'vue'
import { usePagedList } from '@/common/use/usePagedList'
import { getBusinessTaskListPage } from '@/quorixMobile/foundation/api/businessReportApi'
import type { TaskInfo, TaskPageQuery } from '@/quorixMobile/foundation/types/task'
import type { SceneNode } from '../../core/scene'

/** The approval tasks of a node's records, page by page. They start over when the node gets other records. */
export function useApplyTasks(node: () => SceneNode, pageSize: number) {
  const pages = usePagedList<TaskInfo>({
    pageSize,
    keyOf: ({ taskId }) => taskId,
    async load(paging) {
      const { businessIds: bizIds, menuId: currentModuleId } = node()
      const query: TaskPageQuery = { bizIds, currentModuleId, taskQueryType: '02', ...paging }
      return (await getBusinessTaskListPage(query)).data
    },
  })

  watch(
    () => node().businessIds?.join(),
    (ids) => (ids ? void pages.reload() : pages.clear()),
    { immediate: true },
  )

  return pages
}
