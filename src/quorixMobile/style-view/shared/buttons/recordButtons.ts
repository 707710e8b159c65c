import { isButtonVisibleByExpression } from '@/quorixMobile/foundation/buttons/buttonRules'
import { readableValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { PageButton } from './usePageButtons'

export interface RecordButton extends PageButton {
  /** The statuses in which it shows: a list, or a text in which they occur. Empty is every status. */
  businessStatusRuleExpression?: string | string[] | null
}

/** Whether a record shows a button: by its status, then by its values. */
export function buttonRuleCheck(button: RecordButton, record?: Partial<BusinessRecord> | null): boolean {
  if (button.publicFlag !== '0') return true
  const statuses = button.businessStatusRuleExpression
  const status = record?.businessStatus
  if (statuses?.length && !(status && statuses.includes(status))) return false
  if (!button.businessExpression) return true
  const values = readableValues(record)
  return !!values && isButtonVisibleByExpression(button, values)
}
