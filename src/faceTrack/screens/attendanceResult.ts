import type { BackResult } from '@/common/types/pages'

/**
 * Builds the result that a face page returns when it closes. `keyStr` tells the page that has opened it that
 * the result is for attendance.
 */
export const attendanceResult = (flag: unknown): BackResult => ({ keyStr: 'attendance', data: { flag } })
