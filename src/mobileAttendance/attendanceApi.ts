import { businessClient } from '@/smallModules/clients'

export interface AttendanceGroup {
  attendgroupName?: string
}

export interface FacePhotoRecord {
  /** The file id of the stored photo of the user's face, on the business gateway. Empty if there is none. */
  facePhoto?: string | null
}

export const attendanceApi = {
  getGroups: () => businessClient.load<AttendanceGroup[] | null>('/attendance/auth/api/attendgroup/getList'),
  queryFacePhoto: () => businessClient.get<FacePhotoRecord | null>('/basic/auth/user/queryFacePhoto'),
}
