import type { OrganUserRecord } from '@/common/types/organs'
import type { JoinRequest } from '@/quorixMobile/foundation/api/registryApi'
import { sexNameOf } from '../members/memberRows'

/** Somebody who has asked to join, as the shell hands them over. */
export interface Applicant extends JoinRequest {
  identityId?: string
  userId?: string
  userSex?: string | number
  idCard?: string
  email?: string
  enterpriseName?: string
  organId?: string
  organName?: string
}

export interface BindUserParams {
  detail: Applicant
  /** The applicant's conversation with the administrators. */
  sessionId?: string
  businessUrl: string
  messageGatewayUrl: string
}

/** An unbound member who may be the applicant. */
export interface SimilarMember {
  id: string
  userName?: string
  mobile?: string
  userPhoto?: string
}

/** What the applicant is entered with as a new member. */
export function memberOf(applicant: Applicant): OrganUserRecord & { applyId: string } {
  const { applyId, identityId, userId, userSex, mobile, idCard, email } = applicant
  const { enterpriseId, enterpriseName, organId, organName = '' } = applicant
  return {
    ...{ applyId, identityId, userId, userSex, mobile, idCard, email, enterpriseId, enterpriseName, organId },
    userName: applicant.realName,
    userSexName: sexNameOf({ userSex }),
    organName: organName.replace(`${enterpriseName} / `, ''),
    postId: applicant.userPostId,
    postName: applicant.userPostName,
    postType: applicant.userPostTypeId,
    postTypeName: applicant.userPostTypeName,
  }
}

/** The registry knows a member's post by other names. */
export const acceptedForm = (member: OrganUserRecord & { applyId: string }) => ({
  ...member,
  userPostId: member.postId,
  userPostName: member.postName,
  userPostTypeId: member.postType,
  userPostTypeName: member.postTypeName,
})

export function likenessOf({ userName, mobile }: SimilarMember, applicant: Applicant): string {
  const hasName = userName === applicant.realName
  const hasMobile = !!mobile && mobile === applicant.mobile
  if (hasName) return hasMobile ? '与此人名字和手机号相同' : '与此人名字相同'
  return hasMobile ? '与此人手机号相同' : ''
}
