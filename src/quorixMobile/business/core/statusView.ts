import { removeRoundingErrors } from '@/quorixMobile/form-engine/core/numbers'
import { rawValue, shownText } from '@/quorixMobile/foundation/records/recordFields'
import type { StatusOption } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { MenuView } from './menuView'

/**
 * The status and the progress of a record. The head of the record shows them, and the user changes them in
 * the status editor.
 */
export interface StatusMap {
  statusKey?: string
  status?: string
  statusName?: string
  /** The code of the status picture. */
  businessStatus?: string
  statusList?: StatusOption[]
  statusDisabled?: boolean
  processKey?: string
  /** -1 means that this record has no progress. */
  process?: number
}

type StatusSettings = Partial<Pick<MenuView, 'attr' | 'statusList'>>

function statusOf({ attr, statusList }: StatusSettings, record: BusinessRecord): StatusMap {
  if (!attr?.statusKey) return {}
  const { statusKey } = attr
  const status = rawValue(record, statusKey) as string | undefined
  const statusName = shownText(record, statusKey) as string | undefined
  const businessStatus = attr.statusMapping?.[status ?? '']
  const statusDisabled = attr.statusModifyFlag !== '1'
  return { statusKey, status, statusName, businessStatus, statusList, statusDisabled }
}

/**
 * Returns a stored progress as a number. The progress can be a calculated field, so rounding errors are removed.
 * Otherwise 57% would be shown as 56.99999999999999%.
 */
export const readProgress = (stored: unknown): number => removeRoundingErrors(Number(stored) || 0)

export function statusMapOf(menu: StatusSettings, record: BusinessRecord): StatusMap {
  const processKey = menu.attr?.processKey
  const progress = processKey && { processKey, process: readProgress(rawValue(record, processKey)) }
  return { ...statusOf(menu, record), ...progress }
}

export const hasStatus = ({ statusKey, status }: StatusMap) => Boolean(statusKey) && (status ?? '') !== ''
export const hasProgress = ({ processKey, process }: StatusMap) => Boolean(processKey) && process !== -1
