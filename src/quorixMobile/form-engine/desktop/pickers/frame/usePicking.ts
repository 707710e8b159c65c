import { shallowReactive, type Ref } from 'vue'

/** The dialog in which a field's value is picked: only what it commits becomes the value. */
export function usePicking<Value>(value: Ref<Value>) {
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
