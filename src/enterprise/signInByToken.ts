import { wasAccepted } from '@/smallModules/answers'
import { actAs, type DevSignIn } from '@/smallModules/development/devSignIn'
import { useModuleStore } from '@/smallModules/store'
import { getMyDomain } from './api/enterpriseDomainApi'

/** The developers' sign-in: the registry says whom a typed token belongs to. */
export const signInByToken: DevSignIn = async (token) => {
  useModuleStore().setToken(token)
  const answer = await getMyDomain()
  if (!wasAccepted(answer)) return undefined
  actAs({ ...answer.data, token, id: answer.data.identityId, userName: answer.data.realName })
  return {}
}
