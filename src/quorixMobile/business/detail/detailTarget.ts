import { watch } from 'vue'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import type { EditableTarget } from '../actions/editableTarget'
import type { DetailProps } from './detailProps'
import type { DetailLoad } from './useDetailLoader'
import type { DetailMode } from './useDetailMode'
import type { RelatedAreaState } from './useRelatedArea'

/**
 * Returns the record of the detail page for the actions of its buttons. An action reads the record, and calls `take`,
 * `reload` or `after` when it has changed something.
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
    // Some pages close this one in `handleFormSaveAfter`. The user's input would be lost, so they must wait until the edit
    // ends. With `sync`, they are told before this page can close.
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
    // component that an administrator has configured.
    get record() {
      const { formId, menuType } = load.menu.value ?? {}
      const record = load.record.value
      const own = { command: mode.form.lastCommand(), syncAssemble: record.syncAssembleFlag === '1' }
      return { ...record, ...own, formDefineId: formId, shareDataId: formId, menuType }
    },
    edit: mode.startEdit,
    readFlowForm: mode.form.readRequest,
    take: load.take,
    // An own change of the user must not prevent the save of an edit. So `reload` and `after` call `noteOwnChange`.
    async reload() {
      mode.editCondition.noteOwnChange()
      if (await load.refreshBusiness()) reportChange()
    },
    after(outcome) {
      mode.editCondition.noteOwnChange()
      related.reloadAfter(outcome)
      if (outcome === 'recordMayHaveChanged') void load.refreshInBackground()
      // The server calculates some values of the record from its child records, for example an unpaid amount, and needs a
      // moment for this. So the record is reloaded once more. This also happens if the user leaves the page meanwhile,
      // because the list behind it shows these values, too.
      if (outcome === 'recordMayHaveChanged' || outcome === 'childrenMayHaveChanged')
        reloadWhenIndexed(load.refreshInBackground)()
    },
  }
}
