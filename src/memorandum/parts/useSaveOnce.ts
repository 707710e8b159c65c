import { computed, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { whileSending } from '@/common/ui/loading/loading'
import { toastSuccess } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'

/** The save of a screen that then goes. It takes a moment to go, and a tap meanwhile would save a second time. */
export function useSaveOnce() {
  const { busy, run } = useBusy()
  const isSaved = ref(false)
  const isLocked = computed(() => busy.value || isSaved.value)

  /** True when this call has saved. */
  async function save(send: () => Promise<unknown>): Promise<boolean> {
    if (isLocked.value) return false
    try {
      await run(() => whileSending(send, '正在努力加载'))
      isSaved.value = true
    } catch (error) {
      alreadyShown(error)
    }
    if (isSaved.value) toastSuccess('保存成功')
    return isSaved.value
  }

  return { isSaved, isLocked, save }
}
