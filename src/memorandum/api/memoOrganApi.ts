import type { LoginInfo } from '@/common/types/user'
import type { OrganTreeItem, UnitRoot } from '../core/handoverTypes'
import { memoRegistryClient, memoRequest } from './clients'

const ORGAN_USER = '/basic/auth/user/organuser'

export const memoOrganApi = {
  getUserEnterpriseList: () => memoRequest.get<UnitRoot[] | null>(`${ORGAN_USER}/getUserEnterpriseList`),
  getOrganAndUserByOrganId: (organId: string) =>
    memoRequest.get<OrganTreeItem[] | null>(`${ORGAN_USER}/getOrganAndUserByOrganId`, { organId }),
}

/** Returns the signed-in user's record, with the gateways of the user's unit. */
export const getMyDomain = () => memoRegistryClient.post<LoginInfo>('/registry/auth/registry/getMyDomain')
