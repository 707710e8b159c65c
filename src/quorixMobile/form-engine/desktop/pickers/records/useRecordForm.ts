import { onScopeDispose } from 'vue'
import { $layer } from '@/quorixMobile/desktop-kit/layers'
import { getBusinessById } from '@/quorixMobile/foundation/api/businessApi'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { PickerChoice } from '../../../shared/recordLink/usePickerChoice'
import { $dialogBusiness, type RecordFormListeners, type RecordFormProps } from './dialogBusiness'
import type { RecordTab } from './useRecordTab'

/** How long it usually takes until the server's search finds a new record. */
const RELOAD_AFTER_ADD_MS = 800

/** Opens a form in which the user adds a record to the tab's menu, or edits the selected record. */
export function useRecordForm(
  { menu, route, query, show }: RecordTab,
  choiceToRefresh: PickerChoice,
): { add: () => void; edit: ({ id }: BusinessRecord) => void } {
  const { instantRoute, menuId } = menu
  let formId = ''
  let reloading: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => {
    clearTimeout(reloading)
    $layer.close(formId)
  })

  function open(propsData: Pick<RecordFormProps, 'queryType' | 'currentId'>, listeners: RecordFormListeners) {
    const form = { propsData: { ...propsData, instantRoute, menuId, showTitle: true }, listeners }
    formId = $dialogBusiness.openForm(undefined, form)
  }

  /**
   * After a record was changed, shows its new values in the list and in the selection. The server's search
   * may still return the old values for a moment, so the record is also loaded by its id.
   */
  async function showChanged(id: string) {
    const [record] = await Promise.all([query.rereadRow(id, () => getBusinessById(route, id)), show()])
    if (record && choiceToRefresh.has(record)) choiceToRefresh.pick(record, menu)
  }

  return {
    add: () =>
      open(
        { queryType: 'newadd' },
        {
          handleSaveAfter() {
            $layer.close(formId)
            clearTimeout(reloading)
            reloading = setTimeout(show, RELOAD_AFTER_ADD_MS)
          },
        },
      ),
    edit: ({ id }: BusinessRecord) =>
      open({ queryType: 'add', currentId: id }, { needRefreshList: () => void showChanged(id) }),
  }
}
