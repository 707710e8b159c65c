import type { FormInput } from '@/quorixMobile/foundation/types/record'
import { hasProgress, type StatusMap } from './statusView'

/**
 * Returns the fields that the status editor saves. `progress` is what the user has typed, so it may be a text
 * or out of range.
 */
export function statusChange(
  map: StatusMap,
  status: string | undefined,
  progress: number | string,
): FormInput {
  const { statusKey, statusList, processKey } = map
  const change: FormInput = { businessData: {}, showData: {} }
  const chosen = statusList?.find(({ value }) => value === status)
  // Does not save an old status that is no longer in the list, because its name is not known. The record then
  // keeps its stored status and name.
  if (statusKey && statusList?.length && (chosen || !status)) {
    change.businessData[statusKey] = status ?? ''
    change.showData[statusKey] = chosen?.label ?? ''
  }
  if (processKey && hasProgress(map))
    change.businessData[processKey] = change.showData[processKey] = Math.min(
      Math.max(Number(progress) || 0, 0),
      100,
    )
  return change
}
