import { watch } from 'vue'
import { hasSameJson } from '@/common/clone'
import type WheelSheet from '@/common/ui/wheel/WheelSheet.vue'
import { isBlank } from '../../../core/rules'
import type { Field } from '../../../runtime/types'
import { chosenText, labelledChoices } from '../../../shared/fields/choices'
import { useSheetState } from '../useSheetState'

/**
 * Lets the user select one option on a wheel. Returns the sheet with the wheel, and the props of the
 * `PickerField` that opens it.
 */
export function useChoiceWheel(field: Field) {
  const sheet = useSheetState<typeof WheelSheet>()

  function onOpen() {
    // The wheel identifies an option by its position in the list. The values of the options would not work,
    // because they may have any type and may repeat.
    const choices = labelledChoices(field)
    let start = choices.findIndex(({ value }) => value === field.value)
    // Adds the stored value to the wheel if it is not one of the options, for example because the field used
    // to allow several values. Otherwise the value would be replaced if the user confirms without turning the
    // wheel.
    if (start < 0 && choices.length && !isBlank(field.value)) {
      choices.unshift({ value: field.value, label: chosenText(field) })
      start = 0
    }
    sheet.open({
      title: field.name,
      wheels: [choices.map(({ label }, index) => ({ text: label, value: index }))],
      start: [start],
      onConfirm: ([index]) => field.set(choices[Number(index)]?.value),
    })
  }

  // Opens the wheel again when its options have loaded. On a slow connection, the user may have opened the
  // wheel before that.
  watch(
    () => field.choices,
    (choices, before) => sheet.isShown && !hasSameJson(choices, before) && onOpen(),
  )

  const onClear = () => field.set('')

  function pickerProps() {
    const text = chosenText(field)
    const hint = field.itemDisabled ? '' : (field.isTop && field.options.placeholder) || '请选择'
    const hasValue = field.isTop ? text !== '' : !isBlank(field.value)
    return { field, text, hint, clearable: Boolean(field.options.clearable) && hasValue, onOpen, onClear }
  }

  return { sheet, pickerProps }
}
