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

  /** It goes on when the user no longer waits for it, and what it has saved then must not be saved twice. */
  const sendOnce = (send: () => Promise<unknown>) =>
    run(async () => {
      await send()
      isSaved.value = true
      toastSuccess('保存成功')
    })

  /** True when this call has saved, and the user has waited for it. */
  async function save(send: () => Promise<unknown>): Promise<boolean> {
    if (isLocked.value) return false
    try {
      await whileSending(() => sendOnce(send), '正在努力加载')
      return true
    } catch (error) {
      alreadyShown(error)
      return false
    }
  }

  return { isSaved, isLocked, save }
}
