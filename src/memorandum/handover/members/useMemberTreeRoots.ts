import { shallowRef } from 'vue'
import { useLatest } from '@/common/use/useLatest'
import { memoOrganApi } from '../../api/memoOrganApi'
import { useLoadsWithRetry } from '../../app/refresh'
import { useMemoStore } from '../../app/store'
import type { OrganTreeItem } from '../../core/handoverTypes'
import { rootOfUnitOrFirst } from '../../core/members'

/**
 * Loads the top level of the organisation tree of the user's unit. While it is loaded again, the previous
 * list stays visible.
 */
export function useMemberTreeRoots() {
  const store = useMemoStore()
  const load = useLoadsWithRetry()
  const latest = useLatest()
  const organList = shallowRef<OrganTreeItem[]>()

  async function read() {
    const isLatest = latest.start()
    const roots = (await memoOrganApi.getUserEnterpriseList()).data ?? []
    const root = rootOfUnitOrFirst(roots, store.userInfo?.enterpriseId)
    const entries = root && (await memoOrganApi.getOrganAndUserByOrganId(root.id)).data
    if (isLatest()) organList.value = entries ?? []
  }

  return { organList, loadOrganList: () => load(read) }
}
