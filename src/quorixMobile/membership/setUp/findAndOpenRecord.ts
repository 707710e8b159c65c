import { logUnlessShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { $wqpop } from '@/quorixMobile/foundation/popup/popupService'

/** Opens the record that belongs to an organisation or a member. If there is none, a toast says so. */
export async function findAndOpenRecord(
  find: () => Promise<{ data?: { businessId?: string; instantRoute?: string } | null }>,
): Promise<void> {
  try {
    const { businessId, instantRoute } = (await whileLoading(find)).data ?? {}
    if (!businessId) return toast('详细信息不存在')
    $wqpop.show({ component: 'ApplicationDetail', props: { businessId, instantRoute } }, { id: businessId })
  } catch (error) {
    logUnlessShown(error)
  }
}
