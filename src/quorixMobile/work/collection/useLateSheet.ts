import { computed, reactive, ref, watch } from 'vue'

/** A sheet whose code is fetched at its first opening. It then stays drawn, so that it can slide out. */
export function useLateSheet(show = ref(false)) {
  const isDrawn = ref(false)
  watch(show, (isShown) => isShown && (isDrawn.value = true))

  const binding = computed(() => ({
    show: show.value,
    'onUpdate:show': (isShown: boolean) => void (show.value = isShown),
    // How the user leaves when its code did not come; the next opening asks for it again.
    onClose: () => void (show.value = isDrawn.value = false),
  }))

  return reactive({ isDrawn, binding, open: () => void (show.value = true) })
}
