import { computed, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import { toastSuccess } from '@/common/ui/toast'

/**
 * Saves a form once, and then calls `onSaved`, which closes the screen. `onSaved` is called even if the user
 * has closed the loading layer before the server responded.
 * Give the form the class `form-locked` while `isLocked` is true. The user can then not change the form or
 * save it again, but can still leave the screen.
 */
export function useSaveOnce(onSaved: () => void) {
  const { busy, send } = useRefuseDoubleSending()
  const isSaved = ref(false)
  const isLocked = computed(() => busy.value || isSaved.value)

  async function save(request: () => Promise<unknown>): Promise<void> {
    if (isLocked.value) return

    async function saveAndLeave() {
      await request()
      isSaved.value = true
      toastSuccess('保存成功')
      onSaved()
    }
    await send(saveAndLeave, { message: '正在努力加载' }).catch(logUnlessShown)
  }

  return { isSaved, isLocked, save }
}
