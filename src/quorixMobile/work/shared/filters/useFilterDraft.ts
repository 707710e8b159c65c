import { computed, ref, watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { saveSearch } from '../../api/savedSearchApi'
import { completeFilter, draftOf, limitsStatus, restrictsList } from '../../core/filterQuery'
import type { WorkFilter } from '../../types/filter'

/** The sheet's own copy of a tab's conditions, made at every opening: what is abandoned never reaches the tab. */
export function useFilterDraft(isOpen: () => boolean, given: () => Partial<WorkFilter>) {
  const draft = ref(draftOf())
  /** Counts the openings. */
  const opening = ref(0)
  /** Conditions that need no saving. */
  let tmpSearchJson = ''

  function startFrom(conditions: Partial<WorkFilter>) {
    tmpSearchJson = JSON.stringify(conditions)
    draft.value = draftOf(conditions)
  }

  function onOpened() {
    opening.value++
    startFrom(given())
  }
  watch(isOpen, (open) => open && onOpened(), { immediate: true })

  /** The keyword belongs to the list's search box, and stays. */
  const reset = () => (draft.value = completeFilter({ workTitle: draft.value.workTitle }))

  /** The list does not wait for the answer: its conditions hold whether they were saved or not. */
  function saveIfChanged() {
    const searchJson = JSON.stringify(completeFilter(draft.value))
    if (searchJson !== tmpSearchJson) saveSearch(searchJson).catch(alreadyShown)
  }

  const isHasQuery = computed(() => restrictsList(draft.value) || limitsStatus(draft.value))
  return { draft, opening, isHasQuery, startFrom, reset, saveIfChanged }
}
