/** The Pinyin keyboard of an iPhone puts this narrow space between the syllables while the user is typing. */
const SYLLABLE_SPACES = /\u2006/g

/**
 * Removes the narrow spaces of the iPhone's Pinyin keyboard from an input. They stay in the text if the user types
 * "lina" and leaves the field without choosing a Chinese word. The text would look right, but would never be
 * found. `watchUser` calls this in every module.
 */
export function removePinyinSpaces(): void {
  addEventListener(
    'compositionend',
    ({ target: field }) => {
      if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return
      const { value, selectionEnd } = field
      const plain = value.replace(SYLLABLE_SPACES, '')
      if (plain === value) return
      field.value = plain
      // Puts the cursor back, because the new value has moved it to the end. Only while the field has the focus:
      // an iPhone would otherwise return to this field when the user has tapped the next one.
      if (selectionEnd !== null && field === document.activeElement) {
        const cursor = value.slice(0, selectionEnd).replace(SYLLABLE_SPACES, '').length
        field.setSelectionRange(cursor, cursor)
      }
      field.dispatchEvent(new Event('input', { bubbles: true }))
    },
    true,
  )
}
