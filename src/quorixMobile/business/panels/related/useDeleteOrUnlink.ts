import { logUnlessShown } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { whileSending } from '@/common/ui/loading/loading'
import { toastSuccess } from '@/common/ui/toast'
import { deleteRecordWithoutAsking } from '@/quorixMobile/foundation/actions/deletion'
import { removeBusinessRelation } from '@/quorixMobile/foundation/api/businessApi'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import type { Removal } from './sectionOffers'

interface Way {
  question: string
  done: string
  /**
   * After this time, the records are loaded again. The search index of the backend needs a moment before it
   * contains the change.
   */
  reloadAfterMs: number
  send(route: string, id: string, parentId: string): Promise<unknown>
}

const WAYS: Record<Removal, Way> = {
  delete: {
    question: '确定要删除该条记录？',
    done: '删除成功',
    reloadAfterMs: 1000,
    send: deleteRecordWithoutAsking,
  },
  unlink: {
    question: '确定要解除关联？',
    done: '解除关联成功',
    reloadAfterMs: 800,
    send: (route, childrenBusinessId, businessId) =>
      removeBusinessRelation(route, { businessId, childrenBusinessId }),
  },
}

/**
 * Returns a function that deletes a related record, or only removes its link to the parent record. The user
 * must confirm this first. `relatedMenuRoute` is the `instantRoute` of the related menu.
 */
export function useDeleteOrUnlink(
  relatedMenuRoute: string,
  parentId: string,
  reload: () => void,
): (removal: Removal, id: string) => Promise<void> {
  return async function remove(removal: Removal, id: string) {
    const way = WAYS[removal]
    if (!(await confirmDialog({ title: '提示', message: way.question }))) return
    try {
      await whileSending(() => way.send(relatedMenuRoute, id, parentId))
      toastSuccess(way.done)
      reloadWhenIndexed(reload, way.reloadAfterMs)()
    } catch (error) {
      logUnlessShown(error)
    }
  }
}
