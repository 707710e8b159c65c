import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { Causes, Field } from '../../runtime/types'
import { createScopeFiller } from '../../runtime/valueTimes'
import {
  assignRelationData,
  canFillAnyTarget,
  clearTargets,
  clearTargetsIfNewLink,
  copyRulesFor,
} from './copies'
import { linkLoadersOf } from './linkRequests'
import type { RecordLinkOptions, TrackedLink } from './types'

/**
 * Creates the functions with which a link fills and clears other fields of the form. `onFilled` is called each time
 * when they have been filled.
 */
export function connectOtherFields(field: Field, onFilled: () => void) {
  const { form, scope, widget } = field
  const options = widget.options as RecordLinkOptions
  const requests = linkLoadersOf(form)
  const rulesOf = ({ link }: TrackedLink) => copyRulesFor(options.dynamicData, link.menuId)

  /**
   * Creates the functions that write copied values into other fields. A link in a table row can fill other
   * cells of this row (`filler`), and also the tables of the main form (`tableFiller`).
   */
  function createFillers(earlier: Causes) {
    const causes = [...earlier, widget]
    const filler = createScopeFiller(field, causes)
    return { field, filler, tableFiller: createScopeFiller(scope.row?.table ?? field, causes, filler.moment) }
  }

  return {
    /**
     * Copies values of the linked record into other fields. `picked` is the record if the user has just selected it
     * in the picker. Its values are then copied immediately, without a request.
     */
    fill(linked: TrackedLink, causes: Causes = [], picked?: BusinessRecord) {
      const rules = form.isTrusted || picked ? rulesOf(linked) : []
      if (!rules.length) return
      const fillers = createFillers(causes)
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
          const copies = assignRelationData(copying, rules, record)
          onFilled()
          // Some values need another request.
          await Promise.all(copies)
        },
        isOpen: () => canFillAnyTarget(fillers, rules),
      })
    },

    /** Clears the fields that this link has filled, because it was removed. */
    clear(linked: TrackedLink, causes: Causes) {
      const rules = rulesOf(linked).filter(({ formData }) => !linked.outdatedBy?.includes(formData?.value))
      clearTargets(createFillers(causes), rules)
    },
  }
}
