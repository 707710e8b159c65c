import { joinAddress } from '@/common/http/address'
import type { OrganUserRecord } from '@/common/types/organs'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { SimilarMember } from './applicant'

/** Members without an account whose name or number is the applicant's. */
export const queryUnbindUser = (
  gateway: string,
  applicant: { userName?: string; mobile?: string; enterpriseId?: string },
) =>
  businessRequest.post<SimilarMember[] | null>(
    joinAddress(gateway, '/basic/auth/user/organuser/queryUnbindUser'),
    applicant,
  )

/** The applicant's account becomes the member's. */
export const bindingOrganUser = (
  gateway: string,
  binding: { bindOrganUser: OrganUserRecord; userId?: string; applyId: string; enterpriseId?: string },
) => businessRequest.post(joinAddress(gateway, '/basic/auth/user/organuser/binding'), binding)
