import { settings } from '@/common/settings'
import { wasAccepted } from '@/smallModules/answers'
import { nativeUserHelper } from '@/smallModules/nativeHelper'
import { useModuleStore } from '@/smallModules/store'
import { registryLogin } from '../api/loginApi'
import { LoginResultStatus, type LoginRequest } from '../api/records'

/**
 * Signs in without leaving for the shell's home. Resolves with the user as saved, with the whole answer when the
 * device must be verified first, or with nothing after a refusal.
 */
export async function login(request: LoginRequest) {
  const answer = await registryLogin(request)
  if (answer.status === LoginResultStatus.untrustedDevice) return answer
  if (!wasAccepted(answer) || !answer.data) return undefined
  const user = answer.data
  useModuleStore().setSession({ id: user.identityId, registryGatewayUrl: settings.registryUrl, ...user })
  return nativeUserHelper.saveUserInfoToNative(user)
}
