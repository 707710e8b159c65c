import { shallowReactive, type Ref } from 'vue'

/**
 * Controls the dialog in which the user chooses a field's value. The value changes only when the user
 * confirms the dialog.
 */
export function usePickerDialog<Value>(value: Ref<Value>) {
  const picking = shallowReactive({
    isOpen: false,
    open: () => void (picking.isOpen = true),
    cancel: () => void (picking.isOpen = false),
    commit(chosen: Value) {
      value.value = chosen
      picking.isOpen = false
    },
  })
  return picking
}
