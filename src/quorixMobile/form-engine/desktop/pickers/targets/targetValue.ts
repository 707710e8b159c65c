import { isRecord } from '@/common/json'
import type { TargetTreeItem } from '@/quorixMobile/foundation/types/target'
import { listOf, textOf } from '../../../shared/storedValue'

export interface SelectedTarget {
  targetId: string
  targetName: string
}

/** Returns the target of a field. The field stores a list with one target at most. */
export function storedTarget(value: unknown): SelectedTarget | undefined {
  const [target] = listOf(value)
  if (!isRecord(target)) return undefined
  return { targetId: textOf(target.targetId), targetName: textOf(target.targetName) }
}

export const selectedTarget = ({ itemId, itemName, workPath }: TargetTreeItem): SelectedTarget => ({
  targetId: itemId,
  targetName: workPath || itemName,
})
