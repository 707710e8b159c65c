interface AttendanceGroup {
  attendgroupId: string
  attendgroupName: string
  enterpriseId: string
  /** The members of the group. If undefined, everybody in the unit belongs to it. */
  identityIds?: string[]
}

export const attendanceGroups: AttendanceGroup[] = [
  { attendgroupId: 'attendgroup-office', attendgroupName: '总部固定班', enterpriseId: 'unit-1' },
  {
    attendgroupId: 'attendgroup-field',
    attendgroupName: '销售外勤',
    enterpriseId: 'unit-1',
    identityIds: ['identity-liqiang', 'identity-zhangmin'],
  },
  {
    attendgroupId: 'attendgroup-duty',
    attendgroupName: '节假日值班',
    enterpriseId: 'unit-1',
    identityIds: ['identity-wangfang', 'identity-liqiang'],
  },
  { attendgroupId: 'attendgroup-teachers', attendgroupName: '教职工考勤', enterpriseId: 'unit-4' },
  { attendgroupId: 'attendgroup-shifts', attendgroupName: '仓储三班倒', enterpriseId: 'unit-5' },
]

/** The photos of enrolled faces: file ids by identity id. */
export const facePhotos: Record<string, string> = { 'identity-liqiang': 'portrait-man-1' }
