import type { ResponseEnvelope } from '@/common/types/envelope'
import { faceApi } from '../faceApi'

/** What is done with a picture: all that differs between enrolling and checking. */
export const submissions = {
  enrol: {
    send: faceApi.uploadFacePhoto,
    isResult: (answer: ResponseEnvelope) => Boolean(answer.data),
    capturedText: '录入成功',
    waitingText: '...',
    failure: { message: '录入失败', confirmButtonText: '重新录入' },
  },
  check: {
    send: faceApi.checkFacePhoto,
    // A face that does not match is a result too. Status 0 is a body that was no answer, such as a proxy's page.
    isResult: (answer: ResponseEnvelope) => answer.status !== 0,
    capturedText: '',
    waitingText: '正在校验...',
    failure: { message: '校验失败', confirmButtonText: '重新校验' },
  },
}
