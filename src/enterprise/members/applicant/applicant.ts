import type { OrganUserRecord } from '@/common/types/organs'
import { sexes } from '../form/memberRows'
import type { TargetQuery } from '../targetQuery'

/** Somebody who has applied to join, as the shell hands them over. */
export interface Applicant extends TargetQuery {
  applyId?: string
  organUserId?: string
  postTypeId?: string
}

/** What the form starts with. */
export const applicantAsMember = (applicant: Applicant): OrganUserRecord => ({
  ...applicant,
  userSexName: sexes.find(({ value }) => value === applicant.userSex)?.name,
  postType: applicant.postType || applicant.postTypeId,
})

/** A missing value is sent as an empty text. */
export function memberOfApplicant(member: OrganUserRecord, { applyId, organUserId }: Applicant) {
  const { userName, mobile, idCard, email, userSex, userSexName, organId, organName } = member
  const { postType, postTypeName, postId, id, userId, enterpriseId, enterpriseName } = member
  const record = {
    ...{ userName, mobile, idCard, email, userSex, userSexName, organId, organName },
    ...{ postType, postTypeName, postId, id, userId, enterpriseId, enterpriseName, applyId, organUserId },
  }
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, value ?? ''])) as Required<
    typeof record
  >
}
