import { useRouter } from 'vue-router'
import { Refusal } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { toast, toastFailure } from '@/common/ui/toast'
import { isExplained } from '@/smallModules/clients'
import { useCodeFlow, type CodeSteps } from '@/smallModules/useCodeFlow'
import { verifiedRecovery } from '../recovery/verifiedRecovery'
import { handleSignInResponse, type SignInResponse } from '../signIn/handleSignInResponse'
import { codeChannels, smsOrEmail } from './codeChannels'
import { checkAccount, readAccountOfUntrustedDevice } from './untrustedDevice'

export interface CodeEntryQuery {
  type: string
  /** "forget": the user recovers a password. Any other value: the user verifies this device. */
  attachType: string
  attachInfo: string
  mobile: string
  email: string
}

/**
 * The state of the screen where the user enters a verification code. The previous screen has already
 * requested the code.
 */
export function useCodeEntry(query: CodeEntryQuery) {
  const router = useRouter()
  const kind = smsOrEmail(query.type)
  const channel = codeChannels[kind]
  const account = readAccountOfUntrustedDevice(query.attachInfo)
  const recipient = kind === 'sms' ? query.mobile : query.email || account.email
  const isRecovery = query.attachType === 'forget'

  const deviceCheck: CodeSteps<SignInResponse> = {
    send: () => channel.sendDeviceCode(account),
    verify: (validateCode) => channel.verifyDeviceCode({ userId: account.userId, validateCode }),
    onAnswer: (answer) => handleSignInResponse('lastStep', answer),
    onFailure(failure) {
      if (failure instanceof Refusal && failure.message) toastFailure(failure.message)
    },
  }

  const recovery: CodeSteps<ResponseEnvelope<string>> = {
    send: () => channel.sendRecoveryCode(recipient),
    verify: (code) => channel.verifyRecoveryCode(recipient, code),
    async onAnswer(answer, code) {
      verifiedRecovery.value = { userId: answer.data, code }
      // If the next page cannot be loaded, an error page with a retry button is shown automatically. Don't
      // report a failure here, because the verification code was correct.
      await router.replace({ path: '/confirmPassword', query: { type: kind } }).catch(() => {})
    },
    onFailure: (failure) => isExplained(failure) || toastFailure('验证失败'),
  }

  const flow = isRecovery ? useCodeFlow(recovery) : useCodeFlow(deviceCheck)
  flow.startCountdown()

  async function resend() {
    if (isRecovery && !recipient) return toast(kind === 'sms' ? '请保证手机号码不为空' : '请保证邮箱不为空')
    if (isRecovery || checkAccount(account)) await flow.requestCode()
  }

  /**
   * Sends the code, and then clears the input boxes, so that the user can enter another code. Only a correct
   * code stays visible until the next screen opens.
   */
  async function submit(code: string) {
    let answer: ResponseEnvelope | undefined
    try {
      answer = await flow.submit(code)
    } finally {
      // Also clear the boxes if a successful response contains no user, because then no other screen opens.
      if (answer?.status !== 200 || !answer.data) flow.code.value = ''
    }
  }

  return { ...flow, title: channel.title, noun: channel.noun, recipient, resend, submit }
}
