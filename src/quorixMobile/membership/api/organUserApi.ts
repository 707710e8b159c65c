// The organisations and members of a unit, for those who join, review and set up.
import { address, joinAddress } from '@/common/http/address'
import { createOrganApi } from '@/common/org/organApi'
import type { OrganUserRecord } from '@/common/types/organs'
import { businessRequest, registryRequest } from '../../foundation/http/clients'

/** At the signed-in unit's gateway. */
export const organUserApi = createOrganApi(businessRequest)

/** At the gateway of any unit. It gets the token only when it is trusted, as those that the shell names are. */
export const organUserApiAt = (gateway: string) => ({
  ...createOrganApi(businessRequest, gateway),

  /** The signed-in user's units at this gateway. The first is the root of its tree. */
  getUserEnterpriseList: () =>
    businessRequest.get<{ enterpriseId: string; organName: string }[] | null>(
      joinAddress(gateway, '/basic/auth/user/organuser/getUserEnterpriseList'),
    ),
  /** The service spells it so. */
  updateOrganUser: (member: OrganUserRecord & { postTypeId?: string }) =>
    businessRequest.post(joinAddress(gateway, '/basic/auth/user/organuser/updateOganUser'), member),
})

/** A registered user, by the name that they sign in with. */
export const getUserDetailsByUserName = (userName: string) =>
  registryRequest.get<{
    realName?: string
    mobile?: string
    email?: string
    idCard?: string
    userSex?: string
  } | null>(address`/registry/auth/user/getUserDetailsByUserName/${userName}`)

/** The record behind an organisation or a member. Without one `businessId` is empty. */
interface BusinessUnit {
  businessId?: string
  instantRoute?: string
}

export const getOrganBusinessUnit = (organId: string) =>
  businessRequest.get<BusinessUnit | null>(address`/basic/auth/user/organ/getBusinessUnit/${organId}`)

export const getUserBusinessUnit = (identityId: string) =>
  businessRequest.get<BusinessUnit | null>(address`/basic/auth/user/getBusinessUnit/${identityId}`)
