import { computed } from 'vue'
import type { Field } from '../../../runtime/types'
import { EMPTY_MARK, textOf } from '../../../shared/storedValue'

export interface TextOptions {
  readonly?: boolean
  maxlength?: number | string
  showWordLimit?: boolean
}

/**
 * Returns the attributes of a text input. The default placeholder is only used if the labels of the form are
 * beside the controls.
 */
export const typingAttributes = (field: Field<{ readonly?: boolean }>) => ({
  'aria-label': field.name,
  placeholder: field.itemDisabled ? '' : field.options.placeholder || (field.isTop ? '' : '请输入'),
  disabled: field.itemDisabled,
  readonly: field.isTop && Boolean(field.options.readonly),
})

/** Adds the unit that an administrator has set to a displayed number. An empty field has no unit. */
export const withUnit = (text: string, unit?: string): string =>
  unit && text && text !== EMPTY_MARK ? `${text} ${unit}` : text

/**
 * The common logic of the single-line and the multi-line text field. `onTyping` is called each time the user
 * types, but not when `fill` inserts a text.
 */
export function useTextEntry(field: Field<TextOptions>, onTyping?: (text: string) => void) {
  const maxLength = () => Number(field.options.maxlength) || undefined
  let hasFocus = false
  /** The text before and after the user has typed. Undefined if nothing was typed since the last `commit`. */
  let uncommitted: { before: string; latest: string } | undefined

  function write(latest: string) {
    uncommitted = { before: uncommitted?.before ?? text.value, latest }
    field.set(latest)
  }

  function commit() {
    const isChanged = uncommitted?.before !== uncommitted?.latest
    uncommitted = undefined
    if (isChanged) field.inputBlurChange()
  }

  const text = computed<string>({
    get: () => textOf(field.value),
    set(typed) {
      write(typed)
      onTyping?.(typed)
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
    /**
     * The text for read-only mode. "--" if the stored value is an empty text (""). Empty if the record has no
     * value for this field at all.
     */
    readOnlyText: () => (field.value === '' ? EMPTY_MARK : text.value),
    wordCount: () =>
      field.isEditing && field.options.showWordLimit && maxLength()
        ? `${text.value.length}/${maxLength()}`
        : '',
    /**
     * Inserts a text that the user has selected from a list. The form's calculations and requests run
     * immediately. If the input has the focus, they run when it loses the focus.
     */
    fill: (chosen: string) => {
      write(chosen)
      if (!hasFocus) commit()
    },
  }
}
