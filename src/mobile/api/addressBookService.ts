import { registryClient } from '@/shell/clients'

export const changeLoginName = (body: { loginName: string; loginType: string; userId?: string }) =>
  registryClient.post('/registry/auth/registry/user/login/changeLoginName', body)
