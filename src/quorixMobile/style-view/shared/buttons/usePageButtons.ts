import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import { useStyleView } from '../../runtime/inject'

export interface PageButton extends BusinessButton {
  /** "relation": it adds a record of the menu `buttonId` under the page's record. */
  type?: string
  /** "2": it acts on the page's record; otherwise on the menu `menuId`. */
  businessType?: string
  menuId?: string
}

/** Presses the buttons of the page itself, as opposed to those of a record in a list. */
export function usePageButtons() {
  const view = useStyleView()

  /** A page that shows a list is handed its records, and has none of its own. */
  function ownRecord() {
    const record = view.currentBusinessData
    return Array.isArray(record) ? undefined : record
  }

  /** `extra` is called with the record once the button has had it read again. */
  function businessTopButtonClick(button: PageButton, command?: string, extra?: unknown) {
    const { instantRoute, businessId } = view.objectParam ?? {}
    const actsOnRecord = button.businessType === '2'
    const data = actsOnRecord ? ownRecord() : { menuId: button.menuId }
    if (button.type !== 'relation')
      view.callBack('buttonClick', { instantRoute, buttonInfo: button, data, command }, extra)
    else if (actsOnRecord)
      view.callBack('addRelationBusiness', {
        instantRoute,
        relationMenuId: button.buttonId,
        businessId,
        data,
      })
  }

  return { businessTopButtonClick }
}
