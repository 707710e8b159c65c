import { onScopeDispose } from 'vue'
import { $wqpop } from '../popup/popupService'
import { INDEXING_MS } from './useMenuPages'

/** Opens the add form for a record under another, or under a target, and says when a new one can be found. */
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
