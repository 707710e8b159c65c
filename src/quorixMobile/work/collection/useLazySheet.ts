import { computed, reactive, ref, watch } from 'vue'

/**
 * The state of a sheet whose code is only loaded when the user opens it for the first time. When the sheet
 * closes, its component is not removed, because the closing animation needs it.
 */
export function useLazySheet(show = ref(false)) {
  const isDrawn = ref(false)
  watch(show, (isShown) => isShown && (isDrawn.value = true))

  const binding = computed(() => ({
    show: show.value,
    'onUpdate:show': (isShown: boolean) => void (show.value = isShown),
    // If the code of the sheet cannot be loaded, an error message appears. When the user closes the message,
    // the sheet is removed, so that the next opening loads the code again.
    onClose: () => void (show.value = isDrawn.value = false),
  }))

  return reactive({ isDrawn, binding, open: () => void (show.value = true) })
}
