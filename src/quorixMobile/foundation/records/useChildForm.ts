import { onScopeDispose } from 'vue'
import { $wqpop } from '../popup/popupService'
import { INDEXING_MS } from './useMenuPages'

/**
 * Returns a function that opens a form for a new record. The new record belongs to another record or to a
 * target (a goal). After the save, the server's search needs a moment to find the new record. `onAdded` is
 * called after that moment.
 */
export function useChildForm(parent: { parentBusinessId: string; targetId?: string }, onAdded: () => void) {
  const id = $wqpop.getId()
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return (menuId: string) => {
    function handleFormSaveAfter() {
      $wqpop.close(id)
      timer = setTimeout(onAdded, INDEXING_MS)
    }
    $wqpop.show(
      { component: 'ApplicationAdd', props: { menuId, ...parent, endsAtSave: true, handleFormSaveAfter } },
      { id },
    )
  }
}
