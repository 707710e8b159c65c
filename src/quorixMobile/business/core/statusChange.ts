import type { FormInput } from '@/quorixMobile/foundation/types/record'
import { hasProgress, type StatusMap } from './statusView'

/** The fields that the status editor writes. `progress` is as typed, so it may be a text or out of range. */
export function statusChange(
  map: StatusMap,
  status: string | undefined,
  progress: number | string,
): FormInput {
  const { statusKey, statusList, processKey } = map
  const change: FormInput = { businessData: {}, showData: {} }
  const chosen = statusList?.find(({ value }) => value === status)
  // One that is no longer offered was not chosen here. The record keeps it, and its name.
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
