import { shallowRef } from 'vue'
import type { Editor } from './createEditor'
import { linkAddress, type Tool } from './tools'

/** The formats at the cursor, and what the controls do to them. */
export function useToolbar(editor: Editor) {
  const { quill } = editor
  const formats = shallowRef<Record<string, unknown>>({})
  /** The format whose value is being asked for. */
  const asking = shallowRef<string>()

  function readFormats() {
    const [range] = quill.selection.getRange()
    if (range) formats.value = quill.getFormat(range)
  }
  quill.on('editor-change', readFormats)

  const isOn = ({ format, value }: Tool) =>
    value ? formats.value[format] === value : !!formats.value[format] || asking.value === format

  function apply(format: string, value: unknown) {
    if (!quill.hasFocus()) quill.setSelection(editor.cursor())
    quill.format(format, value, 'user')
    asking.value = undefined
    readFormats()
  }

  function press(tool: Tool) {
    if (tool.value) apply(tool.format, !isOn(tool) && tool.value)
    else asking.value = asking.value === tool.format ? undefined : tool.format
  }

  /** For the selection, or the link that the cursor is in; otherwise the address is inserted. Empty removes it. */
  function setLink(typed: string) {
    const address = linkAddress(typed.trim())
    const { index, length } = editor.cursor()
    const [leaf] = quill.getLeaf(index)
    asking.value = undefined
    if (length) quill.formatText(index, length, 'link', address, 'user')
    else if (leaf && formats.value.link)
      quill.formatText(quill.getIndex(leaf), leaf.length(), 'link', address, 'user')
    else if (address) {
      quill.insertText(index, address, 'link', address, 'user')
      return quill.setSelection(index + address.length)
    }
    quill.setSelection(index + length)
  }

  return { formats, asking, isOn, press, apply, setLink }
}
