import { shallowRef } from 'vue'
import type { Editor } from './createEditor'
import { linkAddress, type Tool } from './tools'

/**
 * The logic of the editor's toolbar. It knows the formats of the text at the cursor, and what each button
 * does.
 */
export function useToolbar(editor: Editor) {
  const { quill } = editor
  const formats = shallowRef<Record<string, unknown>>({})
  /** The format for which the user is currently entering a link or selecting a colour. */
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

  /**
   * Returns where the link at the cursor starts and ends. Quill splits a link into several elements if its
   * text has several formats.
   */
  function linkAround(index: number) {
    const isInLink = (at: number) => quill.getFormat(at, 1).link === formats.value.link
    let [start, end] = [index, index]
    while (start > 0 && isInLink(start - 1)) start--
    while (isInLink(end)) end++
    return { start, end }
  }

  /**
   * Adds a link to the selected text. If no text is selected, changes the link at the cursor, or inserts the
   * address as a new link. If `typed` is empty, removes the link.
   */
  function setLink(typed: string) {
    const address = linkAddress(typed.trim())
    const { index, length } = editor.cursor()
    asking.value = undefined
    if (length) quill.formatText(index, length, 'link', address, 'user')
    else if (formats.value.link) {
      const { start, end } = linkAround(index)
      quill.formatText(start, end - start, 'link', address, 'user')
    } else if (address) {
      quill.insertText(index, address, 'link', address, 'user')
      return quill.setSelection(index + address.length)
    }
    quill.setSelection(index + length)
  }

  return { formats, asking, isOn, press, apply, setLink }
}
