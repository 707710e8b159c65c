import { $wqpop } from '../popup/popupService'
import { ANY_ROUTE, type BusinessSaveResult } from '../types/record'

/**
 * Returns a function that opens a record's page in a panel above the current page. If the user taps twice,
 * only one panel opens.
 * `takeSaved` is called with the new version of the record whenever it may have changed. `afterSave` is called after
 * the user has edited the record or pressed one of its buttons. If the record has changed for another reason, for
 * example because a payment was added to it, `afterSave` is called when the panel closes.
 */
export function useRecordOpener() {
  const id = $wqpop.getId()
  return (
    businessId: string,
    menuId?: string,
    takeSaved?: (saved: BusinessSaveResult) => void,
    afterSave?: () => void,
    instantRoute = ANY_ROUTE,
  ) => {
    let isOpen = true
    let hasChanged = false
    // If this was called while the panel is open, the reloads could go on forever: the user may have opened a customer,
    // one of its orders, and from there the customer again. Each page would then make the other one reload.
    function reportAfterClosing() {
      if (hasChanged && !isOpen) afterSave?.()
    }
    $wqpop.show(
      {
        component: 'ApplicationDetail',
        props: {
          businessId,
          menuId,
          instantRoute,
          handleFormSaveAfter(saved) {
            takeSaved?.(saved)
            afterSave?.()
          },
          handleComponentChange(changed) {
            takeSaved?.(changed)
            hasChanged = true
            reportAfterClosing()
          },
        },
        beforeClose(finish) {
          finish()
          isOpen = false
          reportAfterClosing()
        },
      },
      { id },
    )
  }
}
