import { ref } from 'vue'
import { alreadyShown, isCancelled } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { whileSending } from '@/common/ui/loading/loading'
import { toast, toastFailure, toastSuccess } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import type { AssembleLabel } from '@/quorixMobile/foundation/types/work'

interface LabelCopyOptions {
  /** Of the ticked rows, in list order. */
  workIds: () => string[]
  send: (body: { labelId: string; workIdList: string[] }) => Promise<unknown>
  onCopied: () => void
}

/** Copies the ticked rows into a label. Until that has succeeded, the picker and the ticks stay. */
export function useLabelCopy({ workIds, send, onCopied }: LabelCopyOptions) {
  const isPicking = ref(false)
  /** Goes on when the user no longer waits. */
  const { busy, run } = useBusy()

  function begin() {
    if (workIds().length) isPicking.value = true
    else toastFailure('请选择数据')
  }

  async function copyTo({ labelId, labelName }: AssembleLabel) {
    if (busy.value) return toast('上一次复制还没有结束，请稍候')
    if (!(await confirmDialog({ title: '提示', message: `您将复制所选内容添加到：${labelName}标签` }))) return
    try {
      await whileSending(() => run(() => send({ labelId, workIdList: workIds() })))
    } catch (error) {
      alreadyShown(error)
      return isCancelled(error) || toastFailure('复制失败')
    }
    toastSuccess('复制成功')
    isPicking.value = false
    onCopied()
  }

  return { isPicking, begin, copyTo }
}
