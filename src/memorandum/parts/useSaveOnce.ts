import { computed, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useOneSending } from '@/common/ui/loading/useOneSending'
import { toastSuccess } from '@/common/ui/toast'

/** The save of a screen that then goes. It takes a moment to go, and a tap meanwhile would save a second time. */
export function useSaveOnce() {
  const { busy, send } = useOneSending()
  const isSaved = ref(false)
  const isLocked = computed(() => busy.value || isSaved.value)

  /** True when this call has saved, and the user has waited for it. */
  async function save(request: () => Promise<unknown>): Promise<boolean> {
    if (isLocked.value) return false

    async function saveAndTell() {
      await request()
      isSaved.value = true
      toastSuccess('保存成功')
    }
    try {
      await send(saveAndTell, '正在努力加载')
      return true
    } catch (error) {
      alreadyShown(error)
      return false
    }
  }

  return { isSaved, isLocked, save }
}
