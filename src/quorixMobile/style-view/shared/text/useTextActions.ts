import { ref } from 'vue'
import { copyText } from '@/common/ui/copyText'
import { previewPicture } from '@/common/ui/previewPicture'
import { toast } from '@/common/ui/toast'
import { contactsOf, telAddress } from './phoneNumbers'

/** The functions of a text view: dial a phone number, copy the text, and enlarge a picture in it. */
export function useTextActions(content: () => unknown) {
  /** Whether the contact sheet is open. Undefined until it is opened for the first time. */
  const telShow = ref<boolean>()

  function tel() {
    const value = content()
    const contacts = contactsOf(value)
    if (Array.isArray(value) || contacts.length > 1) telShow.value = true
    else if (contacts[0]) location.assign(telAddress(contacts[0].phone))
    else toast('暂无联系方式')
  }

  function copy() {
    const value = content()
    const text = typeof value === 'string' ? value : (JSON.stringify(value) as string | undefined)
    if (text === undefined) throw new Error('Failed to copy value to clipboard. Unknown type.')
    if (copyText(text)) toast('复制成功')
  }

  function imageChange({ target }: MouseEvent) {
    if (target instanceof HTMLImageElement && target.closest('.safe-html'))
      previewPicture(target.src, { closeable: true })
  }

  return { telShow, tel, copy, imageChange }
}
