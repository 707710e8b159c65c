import { joinAddress } from '@/common/http/address'
import type { OrganUserRecord } from '@/common/types/organs'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { SimilarMember } from './applicant'

/** Returns the members without an account who have the same name or phone number as the applicant. */
export const queryUnbindUser = (
  gateway: string,
  applicant: { userName?: string; mobile?: string; enterpriseId?: string },
) =>
  businessRequest.load<SimilarMember[] | null>(
    joinAddress(gateway, '/basic/auth/user/organuser/queryUnbindUser'),
    applicant,
  )

/** Binds the applicant's account to an existing member. */
export const bindingOrganUser = (
  gateway: string,
  binding: { bindOrganUser: OrganUserRecord; userId?: string; applyId: string; enterpriseId?: string },
) =>
  businessRequest.change(joinAddress(gateway, '/basic/auth/user/organuser/binding'), binding, {
    again: 'refused',
  })
