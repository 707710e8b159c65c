import './replaceAll'
import Quill, { type Range } from 'quill'
import 'quill/dist/quill.core.css'
import { AlignStyle } from 'quill/formats/align'
import { cleanHtml } from '@/common/ui/html/cleanHtml'
import { StyledPicture, UploadMarker } from './blots'
import { storedHtml, withAlignedItems } from './storedHtml'

Quill.register(
  { 'formats/align': AlignStyle, 'formats/image': StyledPicture, 'formats/uploadMarker': UploadMarker },
  true,
)

/** More than the toolbar offers, so that editing keeps what was written elsewhere. Never frames. */
const FORMATS = `bold italic underline strike script code link color background font size header blockquote
  code-block list indent align table image uploadMarker`.split(/\s+/)

const PICTURE_TYPES = ['png', 'jpeg', 'gif', 'webp', 'bmp', 'heic', 'svg+xml'].map((type) => `image/${type}`)

interface EditorSetting {
  placeholder: string
  onEdit: (html: string) => void
  /** Pictures were pasted or dropped. */
  onPictures: (files: File[], at: Range) => void
}

/** The editor core in an element. It rewrites HTML as it reads it, so only what the user did is reported. */
export function createEditor(element: HTMLElement, { placeholder, onEdit, onPictures }: EditorSetting) {
  const quill = new Quill(element, {
    placeholder,
    formats: FORMATS,
    modules: {
      history: { userOnly: true },
      uploader: { mimetypes: PICTURE_TYPES, handler: (at: Range, files: File[]) => onPictures(files, at) },
    },
  })
  /** The HTML that was last given or reported. */
  let known = ''
  let lastCursor: Range | undefined

  function read() {
    const alignments = Array.from(quill.root.querySelectorAll('li'), ({ style }) => style.textAlign)
    return storedHtml(withAlignedItems(quill.getSemanticHTML(), alignments))
  }

  quill.on('text-change', (_change, _before, source) => {
    const html = source === 'user' ? read() : known
    if (html !== known) onEdit((known = html))
  })
  quill.on('editor-change', () => (lastCursor = quill.selection.getRange()[0] ?? lastCursor))

  return {
    quill,

    show(html: string) {
      if (html === known) return
      known = html
      quill.setContents(quill.clipboard.convert({ html: cleanHtml(html) }))
      quill.history.clear()
      lastCursor = undefined
    },

    /** Where the cursor is, or was before a control took the focus; without either, the end of the text. */
    cursor(): Range {
      const end = quill.getLength() - 1
      const cursor = quill.getSelection() ?? lastCursor
      return cursor && cursor.index + cursor.length <= end ? cursor : { index: end, length: 0 }
    },
  }
}

export type Editor = ReturnType<typeof createEditor>
