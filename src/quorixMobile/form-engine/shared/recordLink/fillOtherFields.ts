import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { Causes, Field } from '../../runtime/types'
import { clearCopiedFields, removeCopiedRows } from './clearCopies'
import { copyValue } from './copies'
import { copyRulesFor } from './copyRules'
import { createCopyTargets, mayFill } from './copyTargets'
import { linkLoadersOf } from './linkRequests'
import type { TrackedLink } from './types'

interface FillOptions {
  /** What has led to the link (see `Causes`). */
  causes?: Causes
  /** The linked record, if the user has just selected it. Otherwise it is loaded. */
  selected?: BusinessRecord
  /** The link to another record that the field had before. What this record has filled is cleared. */
  replaced?: TrackedLink
  /** True if the form or the table row has started with this link. Some fields then keep their values. */
  isInitial?: boolean
}

/** Copies values of the linked record into other fields and tables of the form. A save waits until this is done. */
export function fillOtherFields(field: Field, linked: TrackedLink, options: FillOptions): void {
  const { causes = [], selected, replaced, isInitial = false } = options
  const { form } = field
  const { isCurrent, link, linkedAt } = linked
  // An untrusted form sends no requests by itself. So only a record that the user has selected fills other fields.
  const rules = form.isTrusted || selected ? copyRulesFor(field, link) : []
  if (!rules.length) return
  const targets = createCopyTargets(field, causes, linkedAt)
  const load = () => linkLoadersOf(form).record(field, link)

  /** Removes the rows that were copied from the replaced record. */
  function removeOldRows() {
    if (replaced && isCurrent()) removeCopiedRows(targets, replaced.link)
  }

  field.setFollowUpRequest({
    // Runs immediately. If there is no response, each save runs it again, until `isStillNeeded` returns false.
    async ask(undefinedIfRefused) {
      const record = selected ?? (await undefinedIfRefused(load()))
      if (!isCurrent()) return
      // The old rows are removed before the new ones have loaded. Otherwise they would stay if the user adds a row in the
      // meantime. In a saved record, users may have worked on them, so they stay until `copyValue` replaces them by the new
      // ones. If the new record has no value for the table, they stay permanently.
      const isSavedRecord = form.editFlag
      if (!record || !isSavedRecord) removeOldRows()

      // The record that the user has selected lacks the rows of its tables.
      async function loadTables() {
        const complete = selected ? await undefinedIfRefused(load()) : record
        // If the server refuses to send the new rows, the old ones must not stay. For example, a receipt must not contain the
        // lines of another order.
        if (!complete) removeOldRows()
        return complete
      }
      if (record) {
        const copying = { ...targets, record, loadTables, undefinedIfRefused, isCurrent, isInitial }
        await Promise.all(rules.map((rule) => copyValue(copying, rule)))
      }
      // Does not clear the fields that have just been filled.
      if (replaced && isCurrent()) clearCopiedFields(targets, replaced.link, causes)
    },
    isStillNeeded: () => rules.some((rule) => mayFill(targets, rule)),
  })
}
