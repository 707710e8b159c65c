import { watch } from 'vue'
import type WheelSheet from '@/common/ui/wheel/WheelSheet.vue'
import { hasSameContent } from '../../../core/clone'
import { chosenText, isUnchosen, shownChoices, type ChoiceProps } from '../../../shared/fields/choices'
import type { FieldView } from '../useFieldValue'
import { useSheet } from '../useSheet'

/** One option, chosen on a wheel: the sheet, and all that the `PickerField` in front of it takes. */
export function useChoiceWheel(props: ChoiceProps, field: FieldView, choose: (value: unknown) => void) {
  const sheet = useSheet<typeof WheelSheet>()

  function onOpen() {
    // The wheel turns over positions: option values may be of any kind, and may repeat.
    const choices = shownChoices(props)
    let start = choices.findIndex(({ value }) => value === props.modelValue)
    // What is stored may be no option, as when the field once took several. It stands on the wheel until that is turned.
    if (start < 0 && choices.length && !isUnchosen(props.modelValue)) {
      choices.unshift({ value: props.modelValue, label: chosenText(props) })
      start = 0
    }
    sheet.open({
      title: field.name,
      wheels: [choices.map(({ label }, index) => ({ text: label, value: index }))],
      start: [start],
      onConfirm: ([index]) => choose(choices[Number(index)]?.value),
    })
  }

  // On a slow line the list comes after the tap.
  watch(
    () => props.choices,
    (choices, before) => sheet.isShown && !hasSameContent(choices, before) && onOpen(),
  )

  const onClear = () => choose('')

  function pickerProps() {
    const text = chosenText(props)
    const hint = field.isDisabled ? '' : (field.isTop && field.options.placeholder) || '请选择'
    const hasValue = field.isTop ? text !== '' : !isUnchosen(props.modelValue)
    return { field, text, hint, clearable: Boolean(field.options.clearable) && hasValue, onOpen, onClear }
  }

  return { sheet, pickerProps }
}
