import type { Field } from '../../runtime/types'
import { textOf } from '../../shared/storedValue'

/**
 * For `v-on` of a control that is typed into. Leaving it with another text than before commits the change; the
 * control's own notice of that misses a chosen suggestion.
 */
export function typingListeners(field: Field) {
  let found = field.value

  function commit() {
    if (field.value === found) return
    found = field.value
    field.inputBlurChange()
  }

  return {
    focus() {
      found = field.value
      field.inputFocus()
    },
    change: commit,
    blur() {
      commit()
      field.inputBlur()
    },
  }
}

export interface TextLimits {
  minlength?: number | string
  maxlength?: number | string
  showWordLimit?: boolean
}

/** A bound of 0 is none. */
export const textLimits = ({ minlength, maxlength, showWordLimit }: TextLimits) => ({
  minlength: Number(minlength) || undefined,
  maxlength: Number(maxlength) || undefined,
  showWordLimit: Boolean(showWordLimit),
})

/** The read-only text: the empty text shows the empty mark, a missing value nothing. */
export const typedText = (stored: unknown, emptyText: string) => (stored === '' ? emptyText : textOf(stored))
