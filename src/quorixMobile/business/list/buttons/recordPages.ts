import { reloadInBackground } from '@/common/http/backgroundReload'
import type { MenuTarget } from '@/quorixMobile/foundation/actions/recordTarget'
import { $wqpop } from '@/quorixMobile/foundation/popup/popupService'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { ListMenu } from '../useListMenu'
import type { RowUpdates } from './rowUpdates'

/** Creates the functions that open a record of a list, or the form for a new one. The list then shows what was changed. */
export function createRecordPages(menu: ListMenu, { showSaved, showNewRecord, reloadRow }: RowUpdates) {
  // Only one page can be open for each id. So a double tap does not open two pages.
  const id = $wqpop.getId()

  /** Opens the page of a record. The form type "add" opens it in edit mode. */
  function openRecord(row: BusinessRecord, formType?: 'add') {
    $wqpop.show(
      {
        component: 'ApplicationDetail',
        props: {
          ...menu.menuOfRows(),
          businessId: row.id,
          formType,
          handleFormSaveAfter: showSaved,
          handleComponentChange: showSaved,
        },
        // The page may have shown changes of colleagues that are newer than the list. So the row is reloaded, too.
        beforeClose(finish) {
          finish()
          void reloadInBackground(() => reloadRow(row.id))
        },
      },
      { id },
    )
  }

  /** Opens the form for a new record. It belongs to the menu of the list, even if the rows belong to a child menu. */
  function openAddForm({ menuId, route, parentBusinessId, bottomButtonLayout }: MenuTarget) {
    $wqpop.show(
      {
        component: 'ApplicationAdd',
        props: {
          menuId,
          instantRoute: route,
          parentBusinessId,
          bottomButtonLayout,
          handleFormSaveAfter: showNewRecord,
          handleDetailSaveAfter: showSaved,
          handleComponentChange: showSaved,
        },
      },
      { id },
    )
  }

  return { openRecord, openAddForm }
}
