import { computed, onBeforeUnmount, onMounted, ref } from 'vue'
import { VARovaru } from '../bridge/VARovaru'
import { isIOS } from '../isIOS'
import { readJsonRecord } from '../json'
import type { KeyboardInfo } from '../types/native'

type Revealable = HTMLElement & { scrollIntoViewIfNeeded?: () => void }

function revealFocusedField() {
  const field = document.activeElement as Revealable | null
  if (!field?.matches('input, textarea, [role=textbox]')) return
  setTimeout(() => {
    field.scrollIntoViewIfNeeded?.()
    field.scrollTop = 1000
  }, 100)
}

/** Keeps the focused field above the soft keyboard. Android shrinks the web view by itself; iOS covers it. */
export function useKeyboard(onHidden?: () => void) {
  const isAndroid = /android|harmonyos/i.test(navigator.userAgent)
  const coveredHeight = ref(0)

  onMounted(() => {
    if (isAndroid) window.addEventListener('resize', revealFocusedField)
    VARovaru.keyboardWillShowMethod((info) => {
      if (!isIOS()) return
      coveredHeight.value = parseInt(String(readJsonRecord<KeyboardInfo>(info)?.height)) || 0
      revealFocusedField()
    })
    VARovaru.keyboardWillHiddenMethod(() => {
      coveredHeight.value = 0
      onHidden?.()
    })
  })
  onBeforeUnmount(() => window.removeEventListener('resize', revealFocusedField))

  return computed(() => (coveredHeight.value ? { height: `calc(100% - ${coveredHeight.value}px)` } : {}))
}
