import { computed, ref, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { saveSearch } from '../../api/savedSearchApi'
import { completeFilter, draftOf, limitsStatus, hasConditionsBesidesStatus } from '../../core/filterQuery'
import type { WorkFilter } from '../../types/filter'

/**
 * The filter that the user is editing in the sheet. Every time the sheet opens, it starts with a new copy of
 * the tab's filter. So the tab's filter only changes if the user confirms.
 */
export function useFilterDraft(isOpen: () => boolean, given: () => Partial<WorkFilter>) {
  const draft = ref(draftOf())
  /**
   * A number that changes every time the sheet opens. The sheet uses it as a `key`, so that its sections
   * start in their initial state.
   */
  const opening = ref(0)
  /**
   * The filter before the user's changes, as JSON text. `saveIfChanged` compares the current filter with it.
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
   * Saves the filter on the server if the user has changed it. Also saves it if the given filter was empty or
   * contained all statuses, because its JSON text then differs.
   * The list does not wait for the response. It uses the new filter even if saving fails.
   */
  function saveIfChanged() {
    const searchJson = JSON.stringify(completeFilter(draft.value))
    if (searchJson !== tmpSearchJson) saveSearch(searchJson).catch(logUnlessShown)
  }

  const isHasQuery = computed(() => hasConditionsBesidesStatus(draft.value) || limitsStatus(draft.value))
  return { draft, opening, isHasQuery, startFrom, reset, saveIfChanged }
}
