import { useTemplateRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { kitServices } from '@/quorixMobile/desktop-kit/installElementPlus'

interface KitForm {
  validate: () => Promise<boolean>
}

export const notifyDone = (message: string) =>
  void kitServices.$notify({ title: '成功', message, type: 'success', duration: 2000 })

/**
 * Sends the input of a dialog. Ignores further clicks while the request is running. If the component has a
 * form with the ref "form", the rules of this form are checked first.
 */
export function useValidatedDialogForm(send: () => Promise<void>) {
  const form = useTemplateRef<KitForm>('form')
  const { busy, run } = useBusy()

  async function checkAndSend() {
    // Ignores the error if the form is not valid. Element Plus already shows each message below its field.
    const isValid = !form.value || (await form.value.validate().catch(() => false))
    if (isValid) await send().catch(logUnlessShown)
  }

  return { busy, confirm: () => run(checkAndSend) }
}

export const required = (message: string, trigger: 'blur' | 'change' = 'change') => ({
  required: true,
  whitespace: true,
  message,
  trigger,
})
export const NAME_LENGTH = { max: 20, message: '长度不能超过20字！', trigger: 'blur' }
