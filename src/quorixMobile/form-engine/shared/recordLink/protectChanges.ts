import { withoutDeleted } from '../../core/rows'
import { isBlank } from '../../core/rules'
import type { Field } from '../../runtime/types'
import { protectFromOlderResponses } from '../../runtime/valueTimes'
import { copyRulesFor } from './copyRules'
import { createCopyTargets, fieldOfMainForm, mayFill } from './copyTargets'
import type { TrackedLink } from './types'

/**
 * Call it if the user has selected the same record again, before its values are copied. Fields that have changed since the
 * first selection, for example corrected quantities, then count as entered just now, so the record does not replace them.
 * But it fills empty fields again, also a table whose rows the user has deleted.
 */
export function protectChanges(field: Field, { link, linkedAt }: TrackedLink): void {
  const targets = createCopyTargets(field, [], linkedAt)
  for (const rule of copyRulesFor(field, link)) {
    const { scope } = rule.isTable ? fieldOfMainForm(field) : field
    const value = scope.models[rule.target]
    const isEmpty = isBlank(rule.isTable ? withoutDeleted(value) : value)
    if (!isEmpty && !mayFill(targets, rule))
      protectFromOlderResponses({ scope, widget: { model: rule.target } })
  }
}
