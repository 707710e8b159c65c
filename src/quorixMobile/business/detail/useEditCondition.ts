import { watch } from 'vue'
import { lostResponses } from '@/common/http/lostResponses'
import { isButtonVisibleByExpression } from '@/quorixMobile/foundation/buttons/buttonRules'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/**
 * The button "编辑" can have a condition, for example that a contract is not signed yet. If a colleague signs the contract
 * during an edit, the edit can no longer be saved. This does not apply if the change may be the user's own, for example
 * because they have pressed another button during the edit.
 */
export function useEditCondition() {
  /** The button that has started the edit. Undefined if its condition does not matter. */
  let editButton: BusinessButton | undefined

  const allowsSave = (newest: BusinessRecord) =>
    !editButton || isButtonVisibleByExpression(editButton, storedValues(newest))

  function start(button: BusinessButton, record: BusinessRecord) {
    editButton = button
    // A flow can show the button although its condition is not met.
    if (!allowsSave(record)) editButton = undefined
  }

  /** Call this if the user may have changed the record during the edit, for example its status. */
  const noteOwnChange = () => void (editButton = undefined)
  // The lost response may belong to a change of the user.
  watch(lostResponses, noteOwnChange)

  return { start, allowsSave, noteOwnChange }
}
