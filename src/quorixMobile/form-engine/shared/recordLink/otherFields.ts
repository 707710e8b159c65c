import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { withoutDeleted } from '../../core/rows'
import { isBlank } from '../../core/rules'
import { emptyValueOf } from '../../core/values'
import type { Causes, Field } from '../../runtime/types'
import { createScopeFiller, protectFromOlderResponses } from '../../runtime/valueTimes'
import { copyValue } from './copies'
import { copyRulesFor, type CopyRule } from './copyRules'
import { linkLoadersOf } from './linkRequests'
import { neighbourOf } from './listQuery'
import { mayFillTable, removeCopiedRows } from './tableCopies'
import type { CopyTargets, RecordLinkOptions, TrackedLink } from './types'

interface FillOptions {
  /** What has led to the link (see `Causes`). */
  causes?: Causes
  /** The linked record, if the user has just selected it. Otherwise it is loaded. */
  picked?: BusinessRecord
  /** The link that the field had before. It can be a link to the same record. */
  former?: TrackedLink
  /** True if the form or the table row has started with this link. Some fields then keep their values. */
  isInitial?: boolean
}

/** Creates the functions with which a link fills and clears other fields of the form. */
export function connectOtherFields(field: Field) {
  const { form, scope, widget } = field
  const { dynamicData } = widget.options as RecordLinkOptions
  const requests = linkLoadersOf(form)
  const rulesOf = ({ link }: TrackedLink) => copyRulesFor(dynamicData, link.menuId)
  /** A field of the main form. A link in a table row can also fill the tables of the main form. */
  const fieldOfForm = scope.row?.table ?? field

  /** Creates the functions that write into the other fields. They don't replace values that are newer than `moment`. */
  function createTargets(earlier: Causes, moment?: number): CopyTargets {
    const causes = [...earlier, widget]
    return {
      field,
      filler: createScopeFiller(field, causes, moment),
      tableFiller: createScopeFiller(fieldOfForm, causes, moment),
    }
  }

  /** Returns false if the target of the rule has a newer value. */
  const mayFill = (targets: CopyTargets, { target, isTable }: CopyRule) =>
    isTable ? mayFillTable(targets, target) : targets.filler.mayFill(target)

  /**
   * Call it if the user has selected the same record again. Fields that have changed since the first selection, for example
   * corrected quantities, then count as entered just now, so the record does not replace them. But it fills empty fields
   * again, also a table whose rows the user has deleted.
   */
  function protectChanges(former: TrackedLink) {
    const targets = createTargets([], former.linkedAt)
    for (const rule of rulesOf(former)) {
      const place = rule.isTable ? fieldOfForm.scope : scope
      const value = place.models[rule.target]
      const isEmpty = isBlank(rule.isTable ? withoutDeleted(value) : value)
      if (!isEmpty && !mayFill(targets, rule))
        protectFromOlderResponses({ scope: place, widget: { model: rule.target } })
    }
  }

  function clearTables(link: TrackedLink, targets: CopyTargets) {
    for (const { target, isTable } of rulesOf(link)) if (isTable) removeCopiedRows(targets, target)
  }

  /** `causes` are the fields whose change has removed the link. They keep their new values. */
  function clearFields(link: TrackedLink, targets: CopyTargets, causes: Causes) {
    for (const rule of rulesOf(link)) {
      const isCause = causes.some((cause) => cause === neighbourOf(field, rule.target))
      if (!rule.isTable && !isCause) targets.filler.empty(rule.target, emptyValueOf(rule.type), false)
    }
  }

  return {
    /** Copies values of the linked record into the other fields. */
    fill(linked: TrackedLink, { causes = [], picked, former, isInitial = false }: FillOptions) {
      const rules = form.isTrusted || picked ? rulesOf(linked) : []
      if (!rules.length) return
      const isSameRecord = former?.link.businessId === linked.link.businessId
      if (former && isSameRecord) protectChanges(former)
      const replaced = isSameRecord ? undefined : former

      const { isCurrent, link, linkedAt } = linked
      const targets = createTargets(causes, linkedAt)
      const load = () => requests.record(field, link)
      field.setFollowUpRequest({
        // Runs immediately, and a save waits for the response. If there is none, each save runs `ask` again, until
        // `isOpen` returns false.
        async ask(unlessRefused) {
          const record = picked ?? (await unlessRefused(load()))
          if (!isCurrent()) return
          // Removes the rows of the replaced record before the new rows have loaded. Otherwise they would stay if the user
          // adds a row in the meantime. In a saved record, users may have worked on the rows, so they stay until then.
          if (replaced && !(form.editFlag && record)) clearTables(replaced, targets)
          if (record) {
            const loadTables = async () => {
              const complete = picked ? await unlessRefused(load()) : record
              // The server refuses to send the new rows. A receipt must not keep the lines of another order.
              if (!complete && replaced && isCurrent()) clearTables(replaced, targets)
              return complete
            }
            const copying = { ...targets, record, loadTables, unlessRefused, isCurrent, isInitial }
            await Promise.all(rules.map((rule) => copyValue(copying, rule)))
          }
          // Clears only the fields that have not just been filled.
          if (replaced && isCurrent()) clearFields(replaced, targets, causes)
        },
        isOpen: () => rules.some((rule) => mayFill(targets, rule)),
      })
    },

    /**
     * Clears the fields that this link has filled, because it was removed. If another table row has the same link
     * (`isInOtherRow`), for example because this row is a copy, the tables of the form keep their rows.
     */
    clear(link: TrackedLink, causes: Causes, isInOtherRow: boolean) {
      const targets = createTargets(causes)
      if (!isInOtherRow) clearTables(link, targets)
      clearFields(link, targets, causes)
    },
  }
}
