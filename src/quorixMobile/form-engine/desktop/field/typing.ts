import type { Field } from '../../runtime/types'
import { textOf } from '../../shared/storedValue'

/**
 * Returns the event listeners for a control in which the user types a text. They call `field.inputBlurChange`
 * when the user has changed the text and then leaves the control or presses Enter. The `change` event of the
 * control alone is not enough, because it does not occur when the user picks a suggestion.
 */
export function typingDoneListeners(field: Field): {
  focus: () => void
  change: () => void
  blur: () => void
} {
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

/** Returns the length limits as attributes for the control. A limit of 0 means that there is no limit. */
export const textLimits = ({ minlength, maxlength, showWordLimit }: TextLimits) => ({
  minlength: Number(minlength) || undefined,
  maxlength: Number(maxlength) || undefined,
  showWordLimit: Boolean(showWordLimit),
})

/**
 * Returns the text that a read-only field shows. For an empty text (""), this is `textForEmptyString`. If the
 * record has no value for the field at all (null or undefined), the field shows nothing.
 */
export const readOnlyInputText = (stored: unknown, textForEmptyString: string): string =>
  stored === '' ? textForEmptyString : textOf(stored)
