import { watch } from 'vue'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import type { EditableTarget } from '../actions/editableTarget'
import type { DetailProps } from './detailProps'
import type { DetailLoad } from './useDetailLoader'
import type { DetailMode } from './useDetailMode'
import type { RelatedAreaState } from './useRelatedArea'

/**
 * Returns the record of the detail page for the actions of its buttons. An action reads the record, and calls `showSaved`,
 * `reload` or `reloadAfter` when it has changed something.
 */
export function createDetailTarget(
  props: DetailProps,
  load: DetailLoad,
  mode: DetailMode,
  related: RelatedAreaState,
): EditableTarget {
  /** Tells the page behind this one that the record has changed. */
  function reportChange() {
    const report = () => props.handleFormSaveAfter?.(load.record.value)
    if (!mode.isEditing.value) return report()
    // Some pages close this one in `handleFormSaveAfter`. The user's input would be lost, so this function is only called
    // when the edit ends. `sync` calls it before this page can close, because some pages ignore it afterwards.
    watch(mode.isEditing, report, { once: true, flush: 'sync' })
  }

  return {
    place: 'detail',
    route: load.route,
    get menuId() {
      return load.menuId.value
    },
    get menuName() {
      return load.menu.value?.title ?? ''
    },
    // Adds values that the record itself lacks. They are needed when the user withdraws a flow, or opens a
    // component that an administrator has configured. `command` is the command of the button that was last used to save the
    // record, or to start its flow.
    get record() {
      const { formId, menuType } = load.menu.value ?? {}
      const record = load.record.value
      const own = { command: mode.form.lastCommand(), syncAssemble: record.syncAssembleFlag === '1' }
      return { ...record, ...own, formDefineId: formId, shareDataId: formId, menuType }
    },
    edit: mode.startEdit,
    readFlowForm: mode.form.readRequest,
    showSaved: load.showSaved,
    // If a colleague signs a contract while the user edits it, the edit can no longer be saved. `noteOwnChange` says that the
    // change may be the user's own, so that the edit can still be saved.
    async reload() {
      mode.editCondition.noteOwnChange()
      if (await load.refreshBusiness()) reportChange()
    },
    reloadAfter(outcome) {
      mode.editCondition.noteOwnChange()
      related.reloadAfter(outcome)
      // `refreshInBackground` also tells the page behind this one, so `reportChange` is not needed here.
      if (outcome === 'recordMayHaveChanged') void load.refreshInBackground()
      // The server calculates some values of the record from its child records, for example an unpaid amount. It needs a
      // moment for this, so the record is reloaded after this moment. This also happens if the user has left the page by
      // then, because the list behind it shows these values, too.
      if (outcome === 'recordMayHaveChanged' || outcome === 'childrenMayHaveChanged')
        reloadWhenIndexed(load.refreshInBackground)()
    },
  }
}
