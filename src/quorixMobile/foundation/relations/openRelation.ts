import { VARovaru } from '@/common/bridge/VARovaru'
import { logUnlessShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { queryItemMasterBriefById } from '../api/targetApi'
import { $wqpop } from '../popup/popupService'
import { ANY_ROUTE } from '../types/record'
import { openTargetMind } from './mindMap'

export interface RelationItem {
  id: string
  /** "1": a task, "2": a target (a goal), "3": a record. */
  type?: string
  args?: { businessId?: string; menuId?: string }
}

const oneLookUpAtATime = useBusy()

async function openTargetItem(id: string) {
  const { data } = await queryItemMasterBriefById(id)
  if (!data?.itemId) return toast('该目标不存在或已被删除')
  const { businessId, itemName, itemId, menuId, rootItemId } = data
  openTargetMind({ businessId, businessName: itemName, anchorPointId: itemId, menuId, rootItemId })
}

/**
 * Opens a task, a target (a goal) or a record. For example, a form field can contain a task, and the user
 * taps it.
 */
export const $openRelation = {
  open(parent: unknown, { id, type, args }: RelationItem): void {
    if (type === '1') VARovaru.pushTaskDetailPage({ type: '1', taskId: id }, () => {})
    if (type === '2') oneLookUpAtATime.run(() => openTargetItem(id)).catch(logUnlessShown)
    if (type === '3') {
      const props = { businessId: args?.businessId, menuId: args?.menuId, instantRoute: ANY_ROUTE }
      $wqpop.show({ parent, component: 'ApplicationDetail', props })
    }
  },
}
