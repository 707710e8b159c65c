import { logUnlessShown } from '@/common/http/failure'

const MOBILE = '请确认手机号正确、手机信号正常，并查看短信是否被拦截。'
const EMAIL = '请确认邮箱地址正确，并查看垃圾邮件。'
const AGAIN = '一分钟后仍未收到，请重新获取。'

const hints = { sms: MOBILE + AGAIN, email: EMAIL + AGAIN, both: `${MOBILE}\n${EMAIL}${AGAIN}` }

/**
 * Shows what the user can do if no verification code arrives. The text also says to request a new code, so
 * the same screen must have a button for this.
 */
export async function showMissingCodeHelp(kind: keyof typeof hints = 'sms'): Promise<void> {
  // Vant's dialog is only loaded when it is needed, so that the sign-in screen starts faster.
  const dialog = await import('@/common/ui/dialog').catch(logUnlessShown)
  await dialog?.alertDialog({
    title: kind === 'both' ? '收不到短信和邮件' : '收不到验证码',
    message: hints[kind],
    confirmButtonText: '知道了',
  })
}
