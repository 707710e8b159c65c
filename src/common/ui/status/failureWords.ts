import { Refusal, TransportFailure, Unavailable } from '../../http/failure'
import type { StatusKind } from './StatusPicture.vue'

const TAP_TO_RELOAD = '点击按钮尝试重新加载'
const SERVER_ERROR = 500

interface FailureWords {
  kind: StatusKind
  title: string
  lines?: string[]
}

/** The server's own reason. What comes with a crash is none. */
const reasonOf = (failure: unknown) =>
  failure instanceof Refusal && failure.status !== SERVER_ERROR ? failure.message : ''

/** What a view says in the place of content. Only a request without any answer speaks of the network. */
export function failureWords(failure: unknown, subject = ''): FailureWords {
  const title = `${subject}加载失败`
  if (failure instanceof Unavailable) return { kind: 'notFound', title: failure.message }
  if (failure instanceof TransportFailure && failure.fault !== 'status')
    return failure.networkType === '1'
      ? { kind: 'offline', title: '网络请求失败', lines: ['请检查你的网络'] }
      : { kind: 'failed', title, lines: ['请检查你的手机是否联网', TAP_TO_RELOAD] }
  const reason = reasonOf(failure)
  if (reason) return { kind: 'server', title, lines: [reason, TAP_TO_RELOAD] }
  return {
    kind: 'server',
    title: subject ? title : '服务竟然出错了',
    lines: ['一定是哪里出了问题，请稍后再试', TAP_TO_RELOAD],
  }
}
