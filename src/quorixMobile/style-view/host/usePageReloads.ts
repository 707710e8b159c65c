import type { EmitFn, Ref } from 'vue'
import { provideReadAgain } from '@/common/use/readAgain'
import { useKeepUpToDate } from '@/common/use/useKeepUpToDate'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import type { ObjectParam } from '../core/types'
import type { StyleView } from '../runtime/types'
import { isRecordPage, type HostEvents } from './hostContext'

/**
 * Returns the functions that reload the data of a style page. What the user has chosen stays, for example filters and tabs.
 *
 * | function | is called | reloads |
 * |---|---|---|
 * | `refreshPage` | by the screen around the page, for example when the user returns to it | the widgets, and the style pages in popups |
 * | `reloadAll` | after the user may have changed something | the widgets and the page's record |
 * | `reloadPageRecord` | after a configurable button | the page's record |
 * | `reloadOtherWidgets` | after a configurable button | the widgets, except the list with the button, because its rows must not move under the finger |
 */
export function usePageReloads(
  pageParams: Readonly<Ref<ObjectParam>>,
  view: Ref<StyleView | undefined>,
  emit: EmitFn<HostEvents>,
) {
  // `reloadWidgets` and `reloadPageRecord` wait a second, because the server does not list a change immediately. The widgets
  // are also reloaded automatically, for example if the user comes back after a long pause.
  const reloadWidgets = useKeepUpToDate(() => view.value?.readAgain())
  const reloadPageRecord = reloadWhenIndexed(() => {
    // The parent loads the record, and passes it to the page.
    if (isRecordPage(pageParams.value)) emit('refreshBusiness')
  })
  const reloadPopups = provideReadAgain()

  async function refreshPage() {
    reloadPopups()
    await view.value?.readAgain()
  }

  // The user has made the change on this page, or in a popup that is closed by now. So there is no popup to reload.
  function reloadAll() {
    reloadPageRecord()
    void reloadWidgets()
  }

  // Does not wait, because the action of the button has already waited.
  const reloadOtherWidgets = async (exceptModel?: string) => view.value?.readAgain(exceptModel)

  return { refreshPage, reloadAll, reloadPageRecord, reloadOtherWidgets }
}
