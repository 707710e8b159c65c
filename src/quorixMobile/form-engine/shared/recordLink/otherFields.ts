import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { Causes, Field } from '../../runtime/types'
import { createScopeFiller } from '../../runtime/valueTimes'
import {
  clearTargets,
  clearTargetsIfNewLink,
  copyRulesFor,
  copyValues,
  hasEmptyTarget,
  isInnerTable,
  mayFillTarget,
} from './copies'
import { linkLoadersOf } from './linkRequests'
import type { FieldCopyRule, RecordLinkOptions, TrackedLink } from './types'

interface FillOptions {
  causes?: Causes
  picked?: BusinessRecord
  chosenBefore?: TrackedLink
}

/** Creates the functions with which a link fills and clears other fields of the form. */
export function connectOtherFields(field: Field) {
  const { form, scope, widget } = field
  const options = widget.options as RecordLinkOptions
  const requests = linkLoadersOf(form)
  const rulesOf = ({ link }: TrackedLink) => copyRulesFor(options.dynamicData, link.menuId)

  /**
   * Creates the functions that write copied values into other fields. A link in a table row can fill other
   * cells of this row (`filler`), and also the tables of the main form (`tableFiller`). `moment` is the time of the
   * values. By default, `timeOfResults` decides: usually, it is the current time.
   */
  function createFillers(earlier: Causes, moment?: number) {
    const causes = [...earlier, widget]
    const filler = createScopeFiller(field, causes, moment)
    const tableFiller = createScopeFiller(scope.row?.table ?? field, causes, filler.moment)
    return { field, filler, tableFiller }
  }

  /**
   * If the user chooses the same record again, fields that have changed since the first choice keep their values, for
   * example corrected quantities. Returns the rules for these fields. Fields that are now empty are filled again.
   */
  function rulesForChangedFields(chosenBefore: TrackedLink, rules: FieldCopyRule[]) {
    const { linkedAt, filledAt = linkedAt, skippedRules } = chosenBefore
    const formerFillers = createFillers([], filledAt)
    const hasChanged = (rule: FieldCopyRule) =>
      skippedRules?.includes(rule) || !mayFillTarget(formerFillers, rule)
    return rules.filter((rule) => hasChanged(rule) && !hasEmptyTarget(field, rule))
  }

  return {
    /**
     * Copies values of the linked record into other fields. `picked` is the record if the user has just selected it
     * in the picker. Its values are then copied immediately, without a request. `chosenBefore` is the previous link if
     * the user has chosen the same record again. Fields that have changed since then keep their values.
     */
    fill(linked: TrackedLink, { causes = [], picked, chosenBefore }: FillOptions = {}) {
      const allRules = form.isTrusted || picked ? rulesOf(linked) : []
      const skippedRules = chosenBefore ? rulesForChangedFields(chosenBefore, allRules) : []
      linked.skippedRules = skippedRules
      const rules = allRules.filter((rule) => !skippedRules.includes(rule))
      if (!rules.length) return
      const fillers = createFillers(causes)
      linked.filledAt = fillers.filler.moment
      const load = () => requests.record(field, linked.link)
      field.setFollowUpRequest({
        // Runs immediately, and a save waits for the response. If there is none, each save runs `ask` again, until
        // `isOpen` returns false.
        async ask(unlessRefused) {
          const record = picked ?? (await unlessRefused(load()))
          if (!linked.isCurrent()) return
          const wholeRecord = async () => (picked ? load() : record)
          const copying = { ...linked, ...fillers, unlessRefused, wholeRecord }
          if (!record) return clearTargetsIfNewLink(copying, rules)
          await Promise.all(copyValues(copying, rules, record))
        },
        isOpen: () => rules.some((rule) => mayFillTarget(fillers, rule)),
      })
    },

    /**
     * Clears the fields that this link has filled, because it was removed. If another table row has the same link
     * (`isInOtherRow`), for example because this row is a copy, the tables of the main form keep their rows.
     * The fields in `outdatedBy` keep their new values, because their change has removed the link.
     */
    clear(linked: TrackedLink, causes: Causes, isInOtherRow: boolean) {
      const rules = rulesOf(linked).filter(
        (rule) => !linked.outdatedBy?.includes(rule.formData?.value) && !(isInOtherRow && isInnerTable(rule)),
      )
      clearTargets(createFillers(causes), rules)
    },
  }
}
