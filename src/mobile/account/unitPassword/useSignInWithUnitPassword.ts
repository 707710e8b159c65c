import { ref, watch } from 'vue'
import { alertDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { clientMessages } from '@/smallModules/clients'
import { nativeUserHelper } from '@/smallModules/nativeHelper'
import { useSending } from '@/smallModules/responses'
import { validatePassword } from '../../api/accountSecurityApi'

/**
 * After this many wrong passwords, the user gets a warning. The backend decides whether more attempts are
 * allowed.
 */
const FAILURE_LIMIT = 3
const LIMIT_REACHED = '密码错误次数已达上限，您可以稍后再试或点击 “忘记密码” 进行密码重置'

export function useSignInWithUnitPassword() {
  const password = ref('')
  const isWrong = ref(false)
  const { busy, ask } = useSending()
  watch(password, () => (isWrong.value = false))

  function refuse(failCount = 0) {
    isWrong.value = true
    if (failCount >= FAILURE_LIMIT) void alertDialog({ title: '提示', message: LIMIT_REACHED })
  }

  const check = () =>
    ask(
      () => validatePassword({ password: password.value }),
      ({ status, data, attach }) => {
        // Status 0: the response was unreadable, for example a page from a proxy. It does not say whether the
        // password is wrong.
        if (status === 0) return toast(clientMessages.MSG_500)
        return data === true ? nativeUserHelper.loginIntoRootEnter() : refuse(attach?.failCount)
      },
    )

  return { password, isWrong, busy, check }
}
