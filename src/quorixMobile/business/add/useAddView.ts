import { ref, shallowRef, watch } from 'vue'

export const ADD_TABS = ['add', 'list', 'dashboard'] as const
export type AddTab = (typeof ADD_TABS)[number]

/** What the add form shows: one of its tabs, or the detail of the record that it has saved. */
export function useAddView(defaultTab?: string) {
  const tab = ref(ADD_TABS.find((name) => name === defaultTab) ?? 'add')
  const detail = shallowRef<{ businessId: string; applyStatus: boolean }>()
  /** Goes up with every saved record: form, child records and list are then built anew. */
  const round = ref(0)

  /** The form is built when its tab is first shown, and then stays, so that a look at the list loses nothing. */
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

export type AddView = ReturnType<typeof useAddView>
