// When the user removes a link or links another record, the values of the former record must not stay in the form. This
// file clears them.
import type { Row } from '../../core/rows'
import { emptyValueOf } from '../../core/values'
import type { Causes, Field } from '../../runtime/types'
import { listOrEmpty } from '../storedValue'
import { copyRulesFor } from './copyRules'
import { createCopyTargets, type CopyTargets } from './copyTargets'
import { isInOtherRow } from './linkValue'
import { neighbourOf } from './listQuery'
import type { BusinessInputValue } from './types'

/**
 * Removes the table rows that were copied from the linked record, even if the user has changed them. Other rows stay: users
 * have typed them.
 */
export function removeCopiedRows({ field, tableFiller }: CopyTargets, link: BusinessInputValue): void {
  for (const { target, isTable } of copyRulesFor(field, link)) {
    if (!isTable) continue
    const rows = listOrEmpty(field.form.models[target]) as Row[]
    const others = rows.filter(({ associationId }) => !associationId)
    if (others.length < rows.length) tableFiller.empty(target, others, false)
  }
}

/**
 * Clears the fields that the linked record has filled, even if the user has changed their values. `causes` are the fields
 * whose change has removed or replaced the link. They keep their new values.
 */
export function clearCopiedFields({ field, filler }: CopyTargets, link: BusinessInputValue, causes: Causes) {
  for (const { target, type, isTable } of copyRulesFor(field, link)) {
    const targetWidget = neighbourOf(field, target)
    const isCause = causes.some((cause) => cause === targetWidget)
    if (!isTable && !isCause) filler.empty(target, emptyValueOf(type), false)
  }
}

/** Clears everything that the linked record has filled. Call it after the link was removed. */
export function clearCopies(field: Field, link: BusinessInputValue, causes: Causes): void {
  const targets = createCopyTargets(field, causes)
  // Another table row can have the same link, for example because it is a copy. The rows that this link has copied into
  // the tables of the form then stay.
  if (!isInOtherRow(field, link)) removeCopiedRows(targets, link)
  clearCopiedFields(targets, link, causes)
}
