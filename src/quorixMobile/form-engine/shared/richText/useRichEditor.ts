import { Delta } from 'quill'
import { onBeforeUnmount, onMounted, shallowRef, watch, type Ref } from 'vue'
import { businessGateway } from '../../../foundation/http/clients'
import { useField } from '../../runtime/inject'
import { PICTURES } from '../uploads/uploadedFiles'
import { createEditor, type Editor } from './createEditor'
import type { EditorProps } from './editorProps'
import { uploadOrRemovePastedPictures } from './pastedPictures'
import { createPictureUploads } from './pictureUploads'

const EMOJI_LOOK = { width: '40px', height: '40px', style: 'vertical-align:middle;' }

/**
 * Creates the rich text editor inside `element`, and updates it when `modelValue` or `disabled` changes. `tell` shows
 * a message to the user.
 */
export function useRichEditor(
  element: Readonly<Ref<HTMLElement | undefined>>,
  props: EditorProps & { tell: (message: string) => void },
  onEdit: (html: string) => void,
) {
  const field = useField()
  const editor = shallowRef<Editor>()
  let uploads: ReturnType<typeof createPictureUploads> | undefined

  /**
   * Starts to upload a picture. Returns the id of the upload. The caller inserts a marker with this id into
   * the text. If the picture is too large, shows a message and returns undefined.
   */
  function upload(file: File): string | undefined {
    if (file.size >= PICTURES.sizeLimit) return void props.tell('上传图片过大')
    return uploads?.start(file)
  }

  function insertPictures(files: File[], at = editor.value?.cursor()) {
    if (!editor.value || !at || props.disabled) return
    const { quill } = editor.value
    let index = at.index + at.length
    for (const id of files.map(upload)) {
      if (!id) continue
      // Not inserted as 'user', so `onEdit` is not called: the marker is not part of the value. The uploaded picture will be.
      quill.insertEmbed(index++, 'uploadMarker', id)
      quill.setSelection(index)
    }
  }

  function onPaste(pasted: Document) {
    if (!uploadOrRemovePastedPictures(pasted, upload)) props.tell('部分图片无法粘贴，请单独添加')
  }

  function insertEmoji(image: string) {
    if (!editor.value) return
    const { quill } = editor.value
    const { index } = editor.value.cursor()
    quill.updateContents(new Delta().retain(index).insert({ image }, EMOJI_LOOK), 'user')
    quill.setSelection(index + 1)
  }

  function showProps() {
    if (!editor.value) return
    // After each typed letter, the parent passes the new text back as `modelValue`. `show` does nothing if the editor already
    // contains this text, so the cursor and the upload markers stay.
    editor.value.show(props.modelValue ?? '')
    const { quill } = editor.value
    quill.enable(!props.disabled)
    quill.root.setAttribute('aria-disabled', String(!!props.disabled))
  }

  onMounted(() => {
    const setting = { placeholder: props.placeholder ?? '', onEdit, onPictures: insertPictures, onPaste }
    editor.value = createEditor(element.value as HTMLElement, setting)
    const { quill } = editor.value
    quill.root.setAttribute('role', 'textbox')
    quill.root.setAttribute('aria-multiline', 'true')
    quill.root.setAttribute('aria-label', props.label ?? '正文')
    uploads = createPictureUploads(quill, props.domain || businessGateway(), props.tell, field)
    showProps()
  })
  watch([() => props.modelValue, () => props.disabled], showProps)

  onBeforeUnmount(() => {
    if (uploads?.cancel()) props.tell('图片上传已取消')
  })

  return { editor, insertPictures, insertEmoji }
}
