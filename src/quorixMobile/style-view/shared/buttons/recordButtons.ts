import { isButtonVisibleByExpression } from '@/quorixMobile/foundation/buttons/buttonRules'
import { readableValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { PageButton } from './usePageButtonClick'

export interface RecordButton extends PageButton {
  /**
   * The record statuses in which the button is visible: a list, or one text with all statuses. If this is
   * empty, the button is visible in every status.
   */
  businessStatusRuleExpression?: string | string[] | null
}

/**
 * Returns whether a button is visible for a record. A public button is always visible. For any other button,
 * the record must have one of the button's statuses, and must meet the button's condition.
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

/** Returns true if the button is visible for some records only. Without a record, no condition is met. */
export const isForSomeRecordsOnly = (button: RecordButton): boolean => !buttonRuleCheck(button)
