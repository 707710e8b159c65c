/** A unit that wants the user as a member, as the shell hands it over. */
export interface Invitation {
  inviteId: string
  inviteType: string
  /** Who filled in what the unit knows of the user. */
  inviteeName?: string
  businessMap?: { title?: string; columnList?: { name: string; value: string }[] | null } | null
  /** The inviting unit, for all that the name says. */
  inviteeEnterpriseId: string
  inviteeEnterpriseName: string
}

/** A unit asks for a yes or no, or only to be seen. Of other types nothing is known. */
export const asksForConsent = ({ inviteType }: Invitation) => ['1', '4'].includes(inviteType)
export const asksToBeSeen = ({ inviteType }: Invitation) => ['2', '3'].includes(inviteType)

export const REFUSAL_REASONS = ['不是我的组织', '机构信息有误', '身份信息有误', '其他']
