import { watch } from 'vue'
import { hasSameContent } from '@/common/clone'
import type WheelSheet from '@/common/ui/wheel/WheelSheet.vue'
import type { Field } from '../../../runtime/types'
import { chosenText, isUnchosen, shownChoices } from '../../../shared/fields/choices'
import { useSheet } from '../useSheet'

/** One option, chosen on a wheel: the sheet, and all that the `PickerField` in front of it takes. */
export function useChoiceWheel(field: Field) {
  const sheet = useSheet<typeof WheelSheet>()

  function onOpen() {
    // The wheel turns over positions: option values may be of any kind, and may repeat.
    const choices = shownChoices(field)
    let start = choices.findIndex(({ value }) => value === field.value)
    // What is stored may be no option, as when the field once took several. It stands on the wheel until that is turned.
    if (start < 0 && choices.length && !isUnchosen(field.value)) {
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

  // On a slow line the list comes after the tap.
  watch(
    () => field.choices,
    (choices, before) => sheet.isShown && !hasSameContent(choices, before) && onOpen(),
  )

  const onClear = () => field.set('')

  function pickerProps() {
    const text = chosenText(field)
    const hint = field.itemDisabled ? '' : (field.isTop && field.options.placeholder) || '请选择'
    const hasValue = field.isTop ? text !== '' : !isUnchosen(field.value)
    return { field, text, hint, clearable: Boolean(field.options.clearable) && hasValue, onOpen, onClear }
  }

  return { sheet, pickerProps }
}
