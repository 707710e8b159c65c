import { Refusal } from '@/common/http/failure'
import { alertDialog } from '@/common/ui/dialog'
import { useLoad } from '@/common/use/useLoad'
import { jumpToWebPage } from '@/smallModules/nativeHelper'
import { attendanceApi } from './attendanceApi'

async function loadGroupText(): Promise<string> {
  const { data } = await attendanceApi.getGroups()
  return (data ?? []).map((group) => group.attendgroupName).join('、')
}

/** Empty while no face is on file. A refusal has no record either, but says nothing about the face. */
async function loadFacePhoto(): Promise<string> {
  const answer = await attendanceApi.queryFacePhoto()
  if (answer.status !== 200) throw new Refusal(answer)
  return answer.data?.facePhoto ?? ''
}

export function useFaceManager() {
  const groups = useLoad(loadGroupText)
  const face = useLoad(loadFacePhoto)

  /** What was known before an enrolment must not offer a second one. */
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
    /** `undefined` until the answer is known. */
    facePhoto: face.value,
    failure: face.failure,
    retry,
    enrol,
  }
}
