import { computed, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useOneSending } from '@/common/ui/loading/useOneSending'
import { toastSuccess } from '@/common/ui/toast'

/**
 * Saves a form once. Then calls `onSaved`, which closes the screen, even if the user has stopped waiting for
 * the response. While `isLocked` is true, give the form the class `form-locked`. It prevents a second tap on
 * the save button, and changes that would not be saved. The user can still leave the screen.
 */
export function useSaveOnce(onSaved: () => void) {
  const { busy, send } = useOneSending()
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
    await send(saveAndLeave, '正在努力加载').catch(logUnlessShown)
  }

  return { isSaved, isLocked, save }
}
