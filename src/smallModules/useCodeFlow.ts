import { ref } from 'vue'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { toastSuccess } from '@/common/ui/toast'
import { useCountdown } from '@/common/use/useCountdown'
import { useSending } from './responses'

export const CODE_LENGTH = 6

export interface CodeSteps<Answer> {
  /** Requests a code from the server. Omit this if the screen cannot request a code, but only accepts one. */
  send?: () => Promise<ResponseEnvelope>
  /** Called if the request for a code has failed. The client has already shown an error message. */
  onSendFailure?: (failure: unknown) => void
  verify: (code: string) => Promise<Answer>
  onAnswer: (answer: Answer, code: string) => unknown
  /** Called if the verification has failed. The client has already shown an error message. */
  onFailure?: (failure: unknown) => void
}

/** Requests a verification code, at most once a minute, and verifies the code that the user enters. */
export function useCodeFlow<Answer>(steps: CodeSteps<Answer>) {
  const { send, onSendFailure, verify, onAnswer, onFailure } = steps
  const code = ref('')
  const countdown = useCountdown(60)
  const requesting = useSending()
  const verifying = useSending()

  function onSent() {
    countdown.start()
    toastSuccess('发送验证码成功')
  }

  async function requestCode() {
    if (!send || countdown.secondsLeft.value) return
    // Cleared before the request, because the user may type the new code before the response has arrived. If the
    // boxes still held the old code, no key would have an effect.
    code.value = ''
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
    secondsLeft: countdown.secondsLeft,
    /** Call this if the previous screen has already requested a code. */
    startCountdown: countdown.start,
    requestCode,
    isVerifying: verifying.busy,
    submit,
  }
}
