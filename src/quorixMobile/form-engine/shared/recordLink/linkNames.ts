import { logUnlessShown } from '@/common/http/failure'
import type { Field } from '../../runtime/types'
import { linkLoadersOf } from './linkRequests'
import { linkOf, menuNameToStore } from './linkValue'
import type { RecordLinkOptions, TrackedLink } from './types'

/**
 * Creates the functions that update the displayed name of the linked record and of its menu. Saving the form does
 * not wait for this.
 */
export function createLinkNames(field: Field) {
  const { form, widget } = field
  const options = widget.options as RecordLinkOptions
  const requests = linkLoadersOf(form)
  /** A link whose name is updated when the field is rendered. */
  let waiting: TrackedLink | undefined

  function updateName(
    { isCurrent }: TrackedLink,
    name: 'businessName' | 'parentBusinessName',
    text?: string,
  ) {
    const link = linkOf(field.value)
    if (text && isCurrent() && link?.[name] !== text) field.updateSilently({ ...link, [name]: text })
  }

  async function update(linked: TrackedLink) {
    const record = await requests.recordIfAvailable(field, linked.link)
    if (!record || !linked.isCurrent()) return
    updateName(linked, 'businessName', record.keywordValue)
    if (form.editFlag || !options.dialogId) return
    const dialog = await requests.dialog(field, options.dialogId).catch(logUnlessShown)
    if (dialog) updateName(linked, 'parentBusinessName', menuNameToStore(dialog, record.menuId))
  }

  return {
    update,

    /** For a link that the field already contained when the form opened or the table row was added. */
    updateAtStart(linked: TrackedLink) {
      // Only a stored or restored link that already has a name can wait until the field is rendered. All other links
      // need their names for the next save, even if the user never sees them.
      const wasSaved = field.wasSavedBefore || (form.isRestored && field.wasEnteredEarlier)
      const canWait = form.platform !== 'pc' && wasSaved && linked.link.businessName
      if (canWait) waiting = linked
      else void update(linked)
    },

    /** Call it when the field is rendered. Only the first call has an effect. */
    updateWhenRendered(this: void) {
      if (waiting?.isCurrent()) void update(waiting)
      waiting = undefined
    },
  }
}
