import { VARovaru } from '@/common/bridge/VARovaru'
import type { BackResult } from '@/common/types/pages'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'

/** A cancelled page hands over no result at all, where `goBackToNative` would send an empty one. */
export function closePage(result?: BackResult): void {
  ignoreSecondTap()
  VARovaru.backToNativeController(result)
}

export const attendanceResult = (flag: unknown): BackResult => ({ keyStr: 'attendance', data: { flag } })
