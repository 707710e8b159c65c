import { useTemplateRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { kitServices } from '@/quorixMobile/desktop-kit/installKit'

interface KitForm {
  validate: () => Promise<boolean>
}

export const notifyDone = (message: string) =>
  void kitServices.$notify({ title: '成功', message, type: 'success', duration: 2000 })

/**
 * Sends what stands in a dialog, once. A form with rules, named "form" in the template, is checked first. When it
 * cannot be sent, all that was typed stays.
 */
export function useDialogForm(send: () => Promise<void>) {
  const form = useTemplateRef<KitForm>('form')
  const { busy, run } = useBusy()

  async function checkAndSend() {
    // The kit shows each message below its field.
    const isValid = !form.value || (await form.value.validate().catch(() => false))
    if (isValid) await send().catch(alreadyShown)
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
