import { onScopeDispose } from 'vue'
import { $layer } from '@/quorixMobile/desktop-kit/layers'
import { getBusinessById } from '@/quorixMobile/foundation/api/businessApi'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { PickerChoice } from '../../../shared/recordLink/usePickerChoice'
import { $dialogBusiness, type RecordFormListeners, type RecordFormProps } from './dialogBusiness'
import type { LabelBar } from './labels/useEditableLabelBar'
import type { RecordTab } from './useRecordTab'

/**
 * Opens a form in which the user adds a record to the tab's menu, or edits the selected record. A new record
 * gets the label that is open in `bar`, because the list would not show it otherwise.
 */
export function useRecordForm(
  { menu, route, query, keyword, show }: RecordTab,
  choiceToRefresh: PickerChoice,
  bar?: LabelBar,
): { add: () => void; edit: ({ id }: BusinessRecord) => void } {
  const { instantRoute, menuId } = menu
  let formId = ''
  onScopeDispose(() => $layer.close(formId))
  // A new record is on the first page.
  const showNewRecord = reloadWhenIndexed(() => show(1))

  function open(propsData: Pick<RecordFormProps, 'queryType' | 'currentId'>, listeners: RecordFormListeners) {
    const form = { propsData: { ...propsData, instantRoute, menuId, showTitle: true }, listeners }
    return (formId = $dialogBusiness.openForm(undefined, form))
  }

  /**
   * After a record was changed, shows its new values in the list and in the selection. The server's search
   * may still return the old values for a moment. So the record is also loaded by its id, and replaces its row
   * as soon as the list has loaded.
   */
  async function showChanged(id: string) {
    const listLoaded = show()
    const record = await query.rereadRow(id, () => getBusinessById(route, id))
    if (!record) return
    if (choiceToRefresh.has(record)) choiceToRefresh.pick(record, menu)
    await listLoaded
    query.replaceRow(record)
  }

  return {
    add() {
      // The response to a slow save may arrive after the user has left this form and opened another one. So
      // this closes the window that was saved, and not the newest one (`formId`).
      const ownId = open(
        { queryType: 'newadd' },
        {
          handleSaveAfter(saved) {
            $layer.close(ownId)
            // The user may have searched for the record before adding it, and may have saved it under another name.
            keyword.value = ''
            query.change({ keywordValue: '' })
            void bar?.formSaveAfter(saved)
            showNewRecord()
          },
        },
      )
    },
    edit({ id }: BusinessRecord) {
      open({ queryType: 'add', currentId: id }, { needRefreshList: () => void showChanged(id) })
    },
  }
}
