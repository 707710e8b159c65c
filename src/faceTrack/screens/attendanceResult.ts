import type { BackResult } from '@/common/types/pages'

export const attendanceResult = (flag: unknown): BackResult => ({ keyStr: 'attendance', data: { flag } })
