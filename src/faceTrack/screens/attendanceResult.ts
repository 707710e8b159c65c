import type { BackResult } from '@/common/types/pages'

/**
 * Builds the result that a face page returns when it closes. The previous page reads `keyStr` to find out
 * that this is a result for attendance.
 */
export const attendanceResult = (flag: unknown): BackResult => ({ keyStr: 'attendance', data: { flag } })
