import { createScopeFiller, type FieldFiller } from '../../runtime/fieldFiller'
import type { Causes, Field } from '../../runtime/types'
import type { CopyRule } from './copyRules'
import { mayFillTable } from './tableCopies'

/** Writes the values of a linked record into the form. Newer values are not overwritten (see `valueTimes.ts`). */
export interface CopyTargets {
  /** The field that contains the link. */
  field: Field
  /** Fills the fields next to the link: in the same form or table row. */
  filler: FieldFiller
  /** Fills the tables of the main form. */
  tableFiller: FieldFiller
}

/** Returns a field of the main form. A link in a table row can also fill the tables of the main form. */
export const fieldOfMainForm = (field: Field): Field => field.scope.row?.table ?? field

/**
 * `earlier` is what has led to the link (see `Causes`). `moment` is the time of the written values: they do not replace values
 * that are newer. If omitted, this is the current time, or the time of the response that has changed the link.
 */
export function createCopyTargets(field: Field, earlier: Causes, moment?: number): CopyTargets {
  // The link is a cause, too. Otherwise it would react to the fields that it fills: it could be cleared, or fill them again.
  const causes = [...earlier, field.widget]
  return {
    field,
    filler: createScopeFiller(field, causes, moment),
    tableFiller: createScopeFiller(fieldOfMainForm(field), causes, moment),
  }
}

/** Returns false if the target of the rule has a newer value. */
export const mayFill = (targets: CopyTargets, { target, isTable }: CopyRule): boolean =>
  isTable ? mayFillTable(targets, target) : targets.filler.mayFill(target)
