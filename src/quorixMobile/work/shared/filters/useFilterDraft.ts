import { computed, ref, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { saveSearch } from '../../api/savedSearchApi'
import { completeFilter, draftOf, limitsStatus, restrictsList } from '../../core/filterQuery'
import type { WorkFilter } from '../../types/filter'

/**
 * The filter that the user is editing in the sheet. Every time the sheet opens, this is a new copy of the
 * tab's filter. So changes that the user does not confirm never reach the tab.
 */
export function useFilterDraft(isOpen: () => boolean, given: () => Partial<WorkFilter>) {
  const draft = ref(draftOf())
  /**
   * Changes with every opening. The sheet uses it as a `key`, so that its sections start in their initial
   * state.
   */
  const opening = ref(0)
  /**
   * The filter from which the user has started, as JSON text: that of the tab, or a saved search. The filter
   * is only saved if it differs from this text.
   */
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

  /** Removes all conditions except the keyword, because the keyword belongs to the search box of the list. */
  const reset = () => (draft.value = completeFilter({ workTitle: draft.value.workTitle }))

  /**
   * Saves the filter if the user has changed it. The list does not wait for the response: it uses the new
   * filter even if saving fails.
   */
  function saveIfChanged() {
    const searchJson = JSON.stringify(completeFilter(draft.value))
    if (searchJson !== tmpSearchJson) saveSearch(searchJson).catch(logUnlessShown)
  }

  const isHasQuery = computed(() => restrictsList(draft.value) || limitsStatus(draft.value))
  return { draft, opening, isHasQuery, startFrom, reset, saveIfChanged }
}
