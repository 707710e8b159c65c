import { alertDialog } from '@/common/ui/dialog'
import { useLoad } from '@/common/use/useLoad'
import { jumpToWebPage } from '@/smallModules/nativeHelper'
import { attendanceApi } from './attendanceApi'

async function loadGroupText(): Promise<string> {
  const { data } = await attendanceApi.getGroups()
  return (data ?? []).map((group) => group.attendgroupName).join('、')
}

/**
 * Loads the id of the stored photo of the user's face. Resolves with an empty text if there is none. Fails if
 * the server has rejected the request, because then it is unknown whether there is a photo.
 */
async function loadFacePhoto(): Promise<string> {
  const { data } = await attendanceApi.queryFacePhoto()
  return data?.facePhoto ?? ''
}

export function useFaceEnrolmentStatus() {
  const groups = useLoad(loadGroupText)
  const face = useLoad(loadFacePhoto)

  /**
   * Checks again whether the server has a photo of the user's face. Deletes the old result first. Otherwise
   * the page would still show "no photo" after a failed request, and the user would take a second photo.
   */
  function reloadFace() {
    face.value.value = undefined
    void face.reload()
  }

  function retry() {
    if (groups.failure.value) void groups.reload()
    reloadFace()
  }

  function enrol() {
    if (!face.value.value) return jumpToWebPage('/face?type=manager', { localKey: 'faceTrack' }, reloadFace)
    void alertDialog({ message: '联系管理员，删除人脸后，再重新录入', confirmButtonText: '我知道了' })
  }

  return {
    groupText: groups.value,
    /** The id of the stored photo, or an empty text if there is none. Undefined while it is loading. */
    facePhoto: face.value,
    failure: face.failure,
    retry,
    enrol,
  }
}
