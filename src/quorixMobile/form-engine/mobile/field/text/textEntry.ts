import { computed } from 'vue'
import type { Field } from '../../../runtime/types'
import { EMPTY_MARK, textOf } from '../../../shared/storedValue'

export interface TextOptions {
  readonly?: boolean
  maxlength?: number | string
  showWordLimit?: boolean
}

/** What a control that is typed into takes from its field. Only a cell has a hint by default. */
export const typingAttributes = (field: Field<{ readonly?: boolean }>) => ({
  'aria-label': field.name,
  placeholder: field.itemDisabled ? '' : field.options.placeholder || (field.isTop ? '' : '请输入'),
  disabled: field.itemDisabled,
  readonly: field.isTop && Boolean(field.options.readonly),
})

/** What the one-line and the multi-line text field share. `onEdit` follows each edit by the user. */
export function useTextEntry(field: Field<TextOptions>, onEdit?: (text: string) => void) {
  const maxLength = () => Number(field.options.maxlength) || undefined
  let hasFocus = false
  let uncommitted: { found: string; latest: string } | undefined

  function write(latest: string) {
    uncommitted = { found: uncommitted?.found ?? text.value, latest }
    field.set(latest)
  }

  function commit() {
    const isChanged = uncommitted?.found !== uncommitted?.latest
    uncommitted = undefined
    if (isChanged) field.inputBlurChange()
  }

  const text = computed<string>({
    get: () => textOf(field.value),
    set(typed) {
      write(typed)
      onEdit?.(typed)
    },
  })

  function onFocus() {
    hasFocus = true
    field.inputFocus()
  }

  function onBlur() {
    hasFocus = false
    commit()
    field.inputBlur()
  }

  return {
    text,
    attributes: () => ({
      ...typingAttributes(field),
      maxlength: maxLength(),
      onFocus,
      onChange: commit,
      onBlur,
    }),
    /** The empty text shows the empty mark, a missing value nothing. */
    readOnlyText: () => (field.value === '' ? EMPTY_MARK : text.value),
    wordCount: () =>
      field.isEditing && field.options.showWordLimit && maxLength()
        ? `${text.value.length}/${maxLength()}`
        : '',
    /** Puts in a text that was not typed. Without the focus no blur will follow, so it counts at once. */
    fill: (chosen: string) => {
      write(chosen)
      if (!hasFocus) commit()
    },
  }
}
