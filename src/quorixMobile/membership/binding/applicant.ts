import type { OrganUserRecord } from '@/common/types/organs'
import type { JoinRequest } from '@/quorixMobile/foundation/api/registryApi'
import { sexNameOf } from '../members/memberRows'

/** Somebody who has applied to join a unit. The shell passes this data to the page. */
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
  /** The id of the conversation between the applicant and the administrators. */
  sessionId?: string
  businessUrl: string
  messageGatewayUrl: string
}

/** A member without an account who may be the same person as the applicant. */
export interface SimilarMember {
  id: string
  userName?: string
  mobile?: string
  userPhoto?: string
}

/** Returns the first values of the form for a new member. They are copied from the applicant. */
export function newMemberFromApplicant(applicant: Applicant): OrganUserRecord & { applyId: string } {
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

/** Copies a member's post into the fields that the registry uses, because their names are different. */
export const toRegistryFieldNames = (member: OrganUserRecord & { applyId: string }) => ({
  ...member,
  userPostId: member.postId,
  userPostName: member.postName,
  userPostTypeId: member.postType,
  userPostTypeName: member.postTypeName,
})

/** Returns the text that says whether a member has the same name or phone number as the applicant. */
export function similarityText({ userName, mobile }: SimilarMember, applicant: Applicant): string {
  const hasName = userName === applicant.realName
  const hasMobile = !!mobile && mobile === applicant.mobile
  if (hasName) return hasMobile ? '与此人名字和手机号相同' : '与此人名字相同'
  return hasMobile ? '与此人手机号相同' : ''
}
