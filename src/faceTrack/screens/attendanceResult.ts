import type { BackResult } from '@/common/types/pages'

/**
 * Builds the result that a face page returns when it closes. The page that has opened the face page
 * recognises by `keyStr` that the result is for attendance.
 */
export const attendanceResult = (flag: unknown): BackResult => ({ keyStr: 'attendance', data: { flag } })
