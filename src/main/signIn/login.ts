import { settings } from '@/common/settings'
import { toastFailure } from '@/common/ui/toast'
import { messageOf } from '@/smallModules/clients'
import { nativeUserHelper } from '@/smallModules/nativeHelper'
import { useModuleStore } from '@/smallModules/store'
import { registryLogin } from '../api/loginApi'
import { LoginResultStatus, type LoginRequest } from '../api/records'

/**
 * Signs in without opening the shell's home page, so the user stays on the current page. Resolves with the
 * stored user. If the device must be verified first, resolves with the whole response. If the server has
 * rejected the request, resolves with undefined.
 */
export async function login(request: LoginRequest) {
  const answer = await registryLogin(request)
  if (answer.status === LoginResultStatus.untrustedDevice) return answer
  if (answer.status !== 200) toastFailure(messageOf(answer))
  if (answer.status !== 200 || !answer.data) return undefined
  const user = answer.data
  useModuleStore().setSession({ id: user.identityId, registryGatewayUrl: settings.registryUrl, ...user })
  return nativeUserHelper.saveUserInfoToNative(user)
}
