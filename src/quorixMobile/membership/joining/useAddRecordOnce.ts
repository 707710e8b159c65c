import { hasUnknownResult } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'

const SEND_AGAIN = {
  title: '提示',
  message: '上次提交没有收到结果，资料可能已经保存。再次提交可能会产生两份相同的资料，确定再次提交吗？',
  confirmButtonText: '再次提交',
}

interface Options {
  /** Returns whether the server finds a record that is not in the list yet. */
  hasNewRecord: () => Promise<boolean>
  /** Closes the form, so that the user can select the new record in the list. */
  showNewList: () => void
}

/**
 * Prevents a user who joins a unit from getting two records there. Example: the user sends the form, the response is
 * lost, and the user sends the form again, perhaps after closing and reopening it.
 */
export function useAddRecordOnce({ hasNewRecord, showNewList }: Options) {
  /** True after the form was sent, unless the server has rejected it. */
  let mayHaveAdded = false

  async function mayAdd(): Promise<boolean> {
    if (!mayHaveAdded) return true
    if (await hasNewRecord()) {
      toast('上次提交的资料可能已保存，请在列表中核对并选择', 4000)
      showNewList()
      return false
    }
    // The record may exist nevertheless: the server does not find records that are already bound to a user.
    return confirmDialog(SEND_AGAIN)
  }

  /** `send` must return whether the server has saved the record. */
  async function addOnce(send: () => Promise<boolean>): Promise<void> {
    if (!(await mayAdd())) return
    const mayHaveAddedBefore = mayHaveAdded
    mayHaveAdded = true
    try {
      mayHaveAdded = (await send()) || mayHaveAddedBefore
    } catch (error) {
      mayHaveAdded = hasUnknownResult(error) || mayHaveAddedBefore
      throw error
    }
  }

  return { addOnce, mayHaveAdded: () => mayHaveAdded }
}
