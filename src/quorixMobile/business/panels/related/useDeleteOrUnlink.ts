import { logUnlessShown } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { whileSending } from '@/common/ui/loading/loading'
import { toastSuccess } from '@/common/ui/toast'
import { deleteRecordWithoutAsking } from '@/quorixMobile/foundation/actions/deletion'
import { removeBusinessRelation } from '@/quorixMobile/foundation/api/businessApi'
import type { Removal } from './sectionOffers'

const WAYS = {
  delete: {
    question: '确定要删除该条记录？',
    done: '删除成功',
    send: deleteRecordWithoutAsking,
  },
  unlink: {
    question: '确定要解除关联？',
    done: '解除关联成功',
    send: (route: string, childrenBusinessId: string, businessId: string) =>
      removeBusinessRelation(route, { businessId, childrenBusinessId }),
  },
}

/**
 * Returns a function that deletes a related record, or only removes its link to the parent record. The user
 * must confirm this first. `relatedMenuRoute` is the `instantRoute` of the related menu. `onRemoved` is called after a
 * success.
 */
export function useDeleteOrUnlink(
  relatedMenuRoute: string,
  parentId: string,
  onRemoved: () => void,
): (removal: Removal, id: string) => Promise<void> {
  return async function remove(removal: Removal, id: string) {
    const way = WAYS[removal]
    if (!(await confirmDialog({ title: '提示', message: way.question }))) return
    try {
      await whileSending(() => way.send(relatedMenuRoute, id, parentId))
      toastSuccess(way.done)
      onRemoved()
    } catch (error) {
      logUnlessShown(error)
    }
  }
}
