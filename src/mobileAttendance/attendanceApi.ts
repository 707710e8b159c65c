import { businessClient } from '@/smallModules/clients'

export interface AttendanceGroup {
  attendgroupName?: string
}

export interface FacePhotoRecord {
  /** A file id on the business gateway; empty while no face is enrolled. */
  facePhoto?: string | null
}

export const attendanceApi = {
  getGroups: () => businessClient.post<AttendanceGroup[] | null>('/attendance/auth/api/attendgroup/getList'),
  queryFacePhoto: () => businessClient.get<FacePhotoRecord | null>('/basic/auth/user/queryFacePhoto'),
}
