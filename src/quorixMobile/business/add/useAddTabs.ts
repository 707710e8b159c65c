import { ref, shallowRef, watch } from 'vue'

export const ADD_TABS = ['add', 'list', 'dashboard'] as const
export type AddTab = (typeof ADD_TABS)[number]

/** What the add form currently shows: one of its tabs, or the detail of the record that was just saved. */
export function useAddTabs(defaultTab?: string) {
  const tab = ref(ADD_TABS.find((name) => name === defaultTab) ?? 'add')
  const detail = shallowRef<{ businessId: string; applyStatus: boolean }>()
  /**
   * Increases when the form is reset for the next record. The form and the list use this number as their
   * `key`, so both are created again.
   */
  const round = ref(0)

  /**
   * True after the user has opened the tab with the form. From then on, the form stays mounted, so that the
   * user can look at the list without losing the input.
   */
  const isFormDrawn = ref(false)
  watch(tab, () => (isFormDrawn.value ||= tab.value === 'add'), { immediate: true })

  function resetForm() {
    round.value++
    isFormDrawn.value = tab.value === 'add'
  }

  function openList() {
    tab.value = 'list'
    resetForm()
  }

  return { tab, detail, round, isFormDrawn, resetForm, openList }
}

export type AddView = ReturnType<typeof useAddTabs>
