import { ref } from 'vue'
import { confirmDialog } from '@/common/ui/dialog'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import { toastFailure, toastSuccess } from '@/common/ui/toast'
import { toastFailed } from '@/quorixMobile/foundation/http/toastFailed'
import type { AssembleLabel } from '@/quorixMobile/foundation/types/work'

interface LabelCopyOptions {
  /** Returns the ids of the selected rows, in the order of the list. */
  workIds: () => string[]
  send: (body: { labelId: string; workIdList: string[] }) => Promise<unknown>
  onCopied: () => void
}

/**
 * Copies the selected rows to a label, so that they also appear in the tab of this label. The list of labels
 * stays open, and the rows stay selected, until copying has succeeded.
 */
export function useCopyToLabel({ workIds, send, onCopied }: LabelCopyOptions) {
  const isPicking = ref(false)
  const copying = useRefuseDoubleSending()

  function begin() {
    if (workIds().length) isPicking.value = true
    else toastFailure('请选择数据')
  }

  async function copyTo({ labelId, labelName }: AssembleLabel) {
    if (!(await confirmDialog({ title: '提示', message: `您将复制所选内容添加到：${labelName}标签` }))) return
    const body = { labelId, workIdList: workIds() }
    try {
      await copying.send(() => send(body), { key: body })
    } catch (error) {
      return toastFailed('复制失败', error)
    }
    toastSuccess('复制成功')
    isPicking.value = false
    onCopied()
  }

  return { isPicking, begin, copyTo }
}
