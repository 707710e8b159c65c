import { reloadInBackground } from '@/common/http/backgroundReload'
import { $wqpop } from '@/quorixMobile/foundation/popup/popupService'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { ListProps } from '../listProps'
import type { ListMenu } from '../useListMenu'
import type { RowUpdates } from './rowUpdates'

/** Creates the functions that open a record of a list, or the form for a new one. The list then shows what was changed. */
export function createRecordPages(props: ListProps, menu: ListMenu, updates: RowUpdates) {
  const { showSaved, showNewRecord, reloadRow } = updates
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
        // The user may have read there what colleagues have changed since the list was loaded.
        beforeClose(finish) {
          finish()
          void reloadInBackground(() => reloadRow(row.id))
        },
      },
      { id },
    )
  }

  const editRecord = (row: BusinessRecord) => openRecord(row, 'add')

  /** Opens the form for a new record. It belongs to the menu of the list, even if the rows belong to a child menu. */
  function openAddForm() {
    $wqpop.show(
      {
        component: 'ApplicationAdd',
        props: {
          menuId: menu.id,
          instantRoute: menu.route.value,
          parentBusinessId: props.parentBusinessId,
          // "add": the list is a tab on the page with an add form. If the user opens another add form from this tab, its
          // buttons are at its end, and it closes after a save.
          bottomButtonLayout: props.resources === 'add',
          handleFormSaveAfter: showNewRecord,
          handleDetailSaveAfter: showSaved,
          handleComponentChange: showSaved,
        },
      },
      { id },
    )
  }

  return { openRecord, editRecord, openAddForm }
}

export type RecordPages = ReturnType<typeof createRecordPages>
