import type { LoginInfo } from '@/common/types/user'
import { registryClient } from '@/smallModules/clients'

/** The record of whoever the token belongs to, with their gateways. */
export const getMyDomain = () => registryClient.post<LoginInfo>('/registry/auth/registry/getMyDomain')
