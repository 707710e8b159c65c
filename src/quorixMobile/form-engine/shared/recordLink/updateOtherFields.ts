import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { withoutDeleted } from '../../core/rows'
import { isBlank } from '../../core/rules'
import type { Causes, Field } from '../../runtime/types'
import { protectFromOlderResponses } from '../../runtime/valueTimes'
import { clearCopies } from './clearCopies'
import { copyRulesFor } from './copyRules'
import { createCopyTargets, fieldOfMainForm, mayFill } from './copyTargets'
import { fillOtherFields } from './fillOtherFields'
import type { TrackedLink } from './types'

/**
 * Fields that have changed since this record was linked, for example corrected quantities, now count as entered just now.
 * Otherwise the record would replace them, because the new link to it is newer than these changes. But the record fills empty
 * fields again, also a table whose rows the user has deleted.
 */
function protectChanges(field: Field, { link, linkedAt }: TrackedLink) {
  const targets = createCopyTargets(field, [], linkedAt)
  for (const rule of copyRulesFor(field, link)) {
    const { scope } = rule.isTable ? fieldOfMainForm(field) : field
    const value = scope.models[rule.target]
    const isEmpty = isBlank(rule.isTable ? withoutDeleted(value) : value)
    if (!isEmpty && !mayFill(targets, rule))
      protectFromOlderResponses({ scope, widget: { model: rule.target } })
  }
}

interface LinkChange {
  /** The link before the change. Undefined if the field was empty. */
  previous?: TrackedLink
  /** The link after the change. Undefined if the field is empty now. */
  current?: TrackedLink
  /** The linked record, if the user has just selected it. Otherwise it is loaded. */
  selected?: BusinessRecord
  /** What has led to the change. */
  causes: Causes
}

/** Updates the fields that contain copied values of the linked record. */
export function updateOtherFields(field: Field, { previous, current, selected, causes }: LinkChange): void {
  if (!current) {
    if (previous) clearCopies(field, previous.link, causes)
  } else if (previous?.link.businessId === current.link.businessId) {
    // The user has selected the same record again.
    protectChanges(field, previous)
    fillOtherFields(field, current, { causes, selected })
  } else fillOtherFields(field, current, { causes, selected, replaced: previous })
}
