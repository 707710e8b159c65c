import { isButtonVisibleByExpression } from '@/quorixMobile/foundation/buttons/buttonRules'
import { readableValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { PageButton } from './usePageButtons'

export interface RecordButton extends PageButton {
  /**
   * The statuses of a record in which the button is visible: a list, or a text that contains them. If empty,
   * the button is visible in every status.
   */
  businessStatusRuleExpression?: string | string[] | null
}

/**
 * Checks whether a button is visible for a record. A public button always is. Otherwise this depends on the
 * record's status and then on the button's condition.
 */
export function buttonRuleCheck(button: RecordButton, record?: Partial<BusinessRecord> | null): boolean {
  if (button.publicFlag !== '0') return true
  const statuses = button.businessStatusRuleExpression
  const status = record?.businessStatus
  if (statuses?.length && !(status && statuses.includes(status))) return false
  if (!button.businessExpression) return true
  const values = readableValues(record)
  return !!values && isButtonVisibleByExpression(button, values)
}
