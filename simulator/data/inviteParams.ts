// The parameters that the app passes to the pages on which users respond to an invitation.
import type { Invitation as InvitationRecord } from '@/enterprise/join/invitations/invitation'
import { castUsers } from '../world/seeds/cast'
import { units } from '../world/seeds/units'
import { invitations } from './invitations'

const unitName = (id: string) => units.find(({ enterpriseId }) => enterpriseId === id)?.enterpriseName ?? ''
const inviterName = (identityId: string) =>
  castUsers.find(({ loginName }) => identityId === `identity-${loginName}`)?.realName

/** The parameters for the page that shows a user's invitations from units, one after another. */
export const inviteList = invitations.map(
  ({ inviteId, inviteType, inviterId, enterpriseId, title, columns }): InvitationRecord => ({
    inviteId,
    inviteType,
    inviteeName: inviterName(inviterId),
    businessMap: { title, columnList: columns.map(([name, value]) => ({ name, value })) },
    inviteeEnterpriseId: enterpriseId,
    inviteeEnterpriseName: unitName(enterpriseId),
  }),
)

interface SharedInvitation {
  enterpriseId?: string
  enterpriseName?: string
  organId?: string
  organName?: string
  organNames?: string
}

/** Returns the parameters for the page that opens when somebody taps the link of a shared invitation. */
export const invitationPageParams = (
  sender: { userId?: string; realName?: string; userPhoto?: string },
  place: SharedInvitation,
) => ({
  fromObjectName: sender.realName ?? '',
  fromObjectPhoto: sender.userPhoto ?? '',
  businessVariablesJson: JSON.stringify({ ...place, userId: sender.userId }),
})

export const sampleInvitation = invitationPageParams(
  { userId: 'user-wangfang', realName: '王芳', userPhoto: 'portrait-woman-1' },
  {
    enterpriseId: 'unit-1',
    enterpriseName: unitName('unit-1'),
    organId: 'organ-sales',
    organName: '销售部',
    organNames: '销售部',
  },
)
