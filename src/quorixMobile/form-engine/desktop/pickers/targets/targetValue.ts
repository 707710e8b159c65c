import { isRecord } from '@/common/json'
import type { TargetTreeItem } from '@/quorixMobile/foundation/types/target'
import { listOrEmpty, textOf } from '../../../shared/storedValue'

export interface SelectedTarget {
  targetId: string
  targetName: string
}

/** Returns the target of a field. The field stores a list with one target at most. */
export function storedTarget(value: unknown): SelectedTarget | undefined {
  const [target] = listOrEmpty(value)
  if (!isRecord(target)) return undefined
  return { targetId: textOf(target.targetId), targetName: textOf(target.targetName) }
}

export const selectedTarget = ({ itemId, itemName, workPath }: TargetTreeItem): SelectedTarget => ({
  targetId: itemId,
  targetName: workPath || itemName,
})
