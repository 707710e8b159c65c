import { ref } from 'vue'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { toastSuccess } from '@/common/ui/toast'
import { useCountdown } from '@/common/use/useCountdown'
import { useSending, wasAccepted } from './answers'

export const CODE_LENGTH = 6

export interface CodeSteps<Answer> {
  /** Has the server send a code. A screen that only takes one in has none. */
  send?: () => Promise<ResponseEnvelope>
  /** The request for a code failed in the client, which has shown its own text. */
  onSendFailure?: (failure: unknown) => void
  verify: (code: string) => Promise<Answer>
  onAnswer: (answer: Answer, code: string) => unknown
  /** The verification failed in the client, which has shown its own text. */
  onFailure?: (failure: unknown) => void
}

/** Asking for a verification code, at most once a minute, and handing it in. */
export function useCodeFlow<Answer>(steps: CodeSteps<Answer>) {
  const { send, onSendFailure, verify, onAnswer, onFailure } = steps
  const code = ref('')
  /** Also after a request without an answer: the code may have been sent all the same. */
  const wasRequested = ref(false)
  const countdown = useCountdown(60)
  const requesting = useSending()
  const verifying = useSending()

  function onSent(answer: ResponseEnvelope) {
    if (!wasAccepted(answer)) return
    countdown.start()
    toastSuccess('发送验证码成功')
  }

  async function requestCode() {
    if (!send || countdown.secondsLeft.value) return
    wasRequested.value = true
    await requesting.send(send, onSent, onSendFailure)
  }

  function submit(entered = code.value) {
    return verifying.send(
      () => verify(entered),
      (answer) => onAnswer(answer, entered),
      onFailure,
    )
  }

  return {
    code,
    wasRequested,
    secondsLeft: countdown.secondsLeft,
    /** For a code that the screen before has had sent. */
    startCountdown: countdown.start,
    requestCode,
    isVerifying: verifying.busy,
    submit,
  }
}
