import { $wqpop } from '../popup/popupService'
import { reloadWhenIndexed } from './reloadWhenIndexed'

/**
 * Returns a function that opens the form for a new record. The new record may belong to another record or to
 * a target (a goal).
 * `onAdded` is called shortly after the save, because the server needs a moment until its search finds the
 * new record.
 */
export function useChildForm(
  parent: { parentBusinessId?: string; targetId?: string },
  onAdded: () => unknown,
): (menuId: string) => void {
  const id = $wqpop.getId()
  /** How many times the form was opened. */
  let openings = 0
  const reportAdded = reloadWhenIndexed(onAdded)

  return (menuId: string) => {
    const opening = openings + 1
    function handleFormSaveAfter() {
      // On a slow network, the user may have left this form and opened the next one, which must stay open.
      if (opening === openings) $wqpop.close(id)
      reportAdded()
    }
    const isOpened = $wqpop.show(
      { component: 'ApplicationAdd', props: { menuId, ...parent, endsAtSave: true, handleFormSaveAfter } },
      { id },
    )
    if (isOpened) openings = opening
  }
}
