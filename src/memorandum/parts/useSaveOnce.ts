import { computed, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useOneSending } from '@/common/ui/loading/useOneSending'
import { toastSuccess } from '@/common/ui/toast'

/**
 * The save of a screen that then goes, also when the user has stopped waiting for it. Until then the form is locked
 * (`form-locked`): a second tap would save twice, and what is typed after the form was read would go with the screen.
 * The screen can be left meanwhile, and holds nothing else to be saved.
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
    await send(saveAndLeave, '正在努力加载').catch(alreadyShown)
  }

  return { isSaved, isLocked, save }
}
