import type { ResponseEnvelope } from '@/common/types/envelope'
import { faceApi } from '../faceApi'

/**
 * The differences between enrolling a face (storing it on the server) and checking it: the request that sends
 * the picture, and the texts on the screen.
 */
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
    // The response "the face does not match" is a result, too. Status 0 means that the body was no valid
    // response, for example a proxy's error page.
    isResult: (answer: ResponseEnvelope) => answer.status !== 0,
    capturedText: '',
    waitingText: '正在校验...',
    failure: { message: '校验失败', confirmButtonText: '重新校验' },
  },
}
