import { businessClient } from '@/smallModules/clients'

export interface AttendanceGroup {
  attendgroupName?: string
}

export interface FacePhotoRecord {
  /** The id of a file on the business gateway. Empty if no face is enrolled. */
  facePhoto?: string | null
}

export const attendanceApi = {
  getGroups: () => businessClient.post<AttendanceGroup[] | null>('/attendance/auth/api/attendgroup/getList'),
  queryFacePhoto: () => businessClient.get<FacePhotoRecord | null>('/basic/auth/user/queryFacePhoto'),
}
