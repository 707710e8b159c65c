import { hasSameJson } from '@/common/clone'
import { reloadInBackground } from '@/common/http/backgroundReload'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord, FieldValues } from '@/quorixMobile/foundation/types/record'
import type { Causes, Field } from '../../runtime/types'
import { createScopeFiller } from '../../runtime/valueTimes'
import {
  assignRelationData,
  canFillAnyTarget,
  clearTargets,
  clearTargetsIfNewLink,
  copyRulesFor,
  type Copying,
} from './copies'
import { linkLoadersOf } from './linkRequests'
import type { FieldCopyRule, RecordLinkOptions, TrackedLink } from './types'

/**
 * Creates the functions with which a link fills and clears other fields of the form. `onFilled` is called each time
 * when they have been filled.
 */
export function connectOtherFields(field: Field, onFilled: () => void) {
  const { form, scope, widget } = field
  const options = widget.options as RecordLinkOptions
  const requests = linkLoadersOf(form)
  const rulesOf = ({ link }: TrackedLink) => copyRulesFor(options.dynamicData, link.menuId)
  /** `values` are the values of the linked record when they were last copied. */
  let lastCopy: { copying: Copying; rules: FieldCopyRule[]; values: FieldValues } | undefined

  /**
   * Creates the functions that write copied values into other fields. A link in a table row can fill other
   * cells of this row (`filler`), and also the tables of the main form (`tableFiller`).
   */
  function createFillers(earlier: Causes) {
    const causes = [...earlier, widget]
    const filler = createScopeFiller(field, causes)
    return { field, filler, tableFiller: createScopeFiller(scope.row?.table ?? field, causes, filler.moment) }
  }

  async function copy(copying: Copying, rules: FieldCopyRule[], record: BusinessRecord) {
    const copies = assignRelationData(copying, rules, record)
    onFilled()
    // Some values need another request.
    await Promise.all(copies)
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
          async function wholeRecord() {
            if (!picked) return record
            const whole = await load()
            // Adds the rows of tables, which `picked` does not contain. Otherwise they would later count as changed.
            if (whole && lastCopy && linked.isCurrent())
              lastCopy.values = { ...storedValues(whole), ...lastCopy.values }
            return whole
          }
          const copying = { ...linked, ...fillers, unlessRefused, wholeRecord }
          if (!record) return clearTargetsIfNewLink(copying, rules)
          lastCopy = { copying, rules, values: storedValues(record) }
          await copy(copying, rules, record)
        },
        isOpen: () => canFillAnyTarget(fillers, rules),
      })
    },

    /** Clears the fields that this link has filled, because it was removed. */
    clear(linked: TrackedLink, causes: Causes) {
      const rules = rulesOf(linked).filter(({ formData }) => !linked.outdatedBy?.includes(formData?.value))
      clearTargets(createFillers(causes), rules)
    },

    /**
     * Loads the linked record again, and copies only the values that have changed in it. Otherwise the total of an
     * order could replace the total that the form has calculated after the user has entered another quantity.
     * If the record cannot be loaded, the form keeps its values, and the user sees no error.
     */
    async copyCorrections() {
      const last = lastCopy
      if (!last) return
      const record = await reloadInBackground(() => requests.recordIfAvailable(field, last.copying.link))
      if (!record || !last.copying.isCurrent()) return
      const [before, after] = [last.values, storedValues(record)]
      last.values = after
      const isCorrected = (source = '') => !hasSameJson(before[source], after[source])
      const rules = last.rules.filter(({ dynamicData }) => isCorrected(dynamicData?.value))
      await copy({ ...last.copying, wholeRecord: () => Promise.resolve(record) }, rules, record)
    },
  }
}
