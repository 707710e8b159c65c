import { computed } from 'vue'
import type { WidgetProps } from '../../../runtime/defineWidget'
import { EMPTY_MARK, textOf } from '../../../shared/storedValue'
import { FieldView } from '../useFieldValue'

export interface TextOptions {
  readonly?: boolean
  maxlength?: number | string
  showWordLimit?: boolean
}

export interface TextEvents {
  'update:modelValue': [text: string]
  inputFocus: []
  inputBlur: []
  /** The user left the field with another text than they found. */
  inputBlurChange: []
}

type Emit = ((event: 'update:modelValue', text: string) => void) &
  ((event: 'inputFocus') => void) &
  ((event: 'inputBlur') => void) &
  ((event: 'inputBlurChange') => void)

/** What a control that is typed into takes from its field. Only a cell has a hint by default. */
export const typingAttributes = (field: FieldView<{ readonly?: boolean }>) => ({
  'aria-label': field.name,
  placeholder: field.isDisabled ? '' : field.options.placeholder || (field.isTop ? '' : '请输入'),
  disabled: field.isDisabled,
  readonly: field.isTop && Boolean(field.options.readonly),
})

/** What the one-line and the multi-line text field share. `onEdit` follows each edit by the user. */
export function useTextEntry<Own extends TextOptions>(
  props: WidgetProps<Own>,
  emit: Emit,
  onEdit?: (text: string) => void,
) {
  const field = new FieldView(props)
  const maxLength = () => Number(field.options.maxlength) || undefined
  let hasFocus = false
  let uncommitted: { found: string; latest: string } | undefined

  function write(latest: string) {
    uncommitted = { found: uncommitted?.found ?? text.value, latest }
    emit('update:modelValue', latest)
  }

  function commit() {
    const isChanged = uncommitted?.found !== uncommitted?.latest
    uncommitted = undefined
    if (isChanged) emit('inputBlurChange')
  }

  const text = computed<string>({
    get: () => textOf(props.modelValue),
    set(typed) {
      write(typed)
      onEdit?.(typed)
    },
  })

  function onFocus() {
    hasFocus = true
    emit('inputFocus')
  }

  function onBlur() {
    hasFocus = false
    commit()
    emit('inputBlur')
  }

  return {
    field,
    text,
    attributes: () => ({ ...typingAttributes(field), maxlength: maxLength(), onFocus, onBlur }),
    /** The empty text shows the empty mark, a missing value nothing. */
    readOnlyText: () => (props.modelValue === '' ? EMPTY_MARK : text.value),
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
