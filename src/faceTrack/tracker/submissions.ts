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
    // Status 0 means that the response was unreadable, for example a proxy's error page. Every other response
    // is a result, even if the face does not match.
    isResult: (answer: ResponseEnvelope) => answer.status !== 0,
    capturedText: '',
    waitingText: '正在校验...',
    failure: { message: '校验失败', confirmButtonText: '重新校验' },
  },
}
