import type { ResponseEnvelope } from '@/common/types/envelope'
import { confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { jumpToWebPage } from '@/smallModules/nativeHelper'
import { useSending } from '@/smallModules/responses'

export const NO_MOBILE = '请完善个人信息，保证用户手机号存在'

const networks = { mobile: '手机网络', email: '网络' }
type Channel = keyof typeof networks

export const confirmCodeRequest = (channel: Channel, recipient: string): Promise<boolean> =>
  confirmDialog({
    title: '提示',
    message: `即将向 ${recipient} 发送验证码，请保证${networks[channel]}连接正常`,
  })

interface CodeRequest {
  /**
   * How the code is sent: to a mobile number or to an e-mail address. The page `codePage` gets the recipient
   * in the query parameter `mobile` or `email`.
   */
  channel: Channel
  request: (recipient: string) => Promise<ResponseEnvelope>
  codePage: string
  onReturn?: () => void
}

/**
 * Asks the user for confirmation, and then lets the server send a verification code. If the server accepts
 * the request, opens the page on which the user enters the code.
 */
export function useCodeRequest({ channel, request, codePage, onReturn }: CodeRequest) {
  const { busy, send } = useSending()

  async function requestCode(recipient: string | undefined) {
    if (!recipient) return toast(NO_MOBILE)
    if (!(await confirmCodeRequest(channel, recipient))) return
    await send(
      () => request(recipient),
      () => jumpToWebPage(codePage, { [channel]: recipient }, onReturn),
    )
  }

  return { busy, requestCode }
}
