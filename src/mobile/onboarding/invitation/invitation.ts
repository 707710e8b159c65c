import { trustGateways } from '@/common/http/trustedGateways'
import { readJsonRecord, withoutUnset } from '@/common/json'
import { askPageParams } from '@/common/session/pageParams'
import type { UserPostType } from '@/common/types/organs'
import type { SelectedOrgan } from '@/common/types/people'
import { queryRegistryCompanyById, type RegistryUnit } from '@/smallModules/api/unitRegistryApi'
import type { Question } from '@/smallModules/questions/questions'
import { dataOf } from '@/smallModules/read/useReading'
import type { InvitedApplication } from '../../api/joinApplyApi'

/** The organisation that the sender proposes; its texts may be missing. */
interface Proposal extends Partial<SelectedOrgan> {
  enterpriseId?: string
  enterpriseName?: string
  userId?: string
}

/** What the shell hands over when somebody opens a shared invitation. */
interface InvitationShare {
  fromObjectName: string
  /** A file id. */
  fromObjectPhoto: string
  /** JSON text of a `Proposal`. */
  businessVariablesJson: string
}

export interface Invitation {
  sender: { name: string; photo: string }
  proposal: Proposal & { enterpriseId: string }
  unit: RegistryUnit
  /** The unit's own, as the registry names it. */
  gateway: string
}

/** Null when the page was opened without an invitation, or with an unreadable one. */
export async function readInvitation(): Promise<Invitation | null> {
  const share = await askPageParams<InvitationShare>()
  const proposal = withoutUnset(readJsonRecord<Proposal>(share?.businessVariablesJson))
  if (!share || !proposal?.enterpriseId) return null
  const { enterpriseId } = proposal
  const unit = dataOf(await queryRegistryCompanyById(enterpriseId))
  if (!unit?.domainGatewayUrl) throw new Error('The registry knows no gateway of this unit.')
  trustGateways(unit.domainGatewayUrl)
  return {
    sender: { name: share.fromObjectName ?? '', photo: share.fromObjectPhoto ?? '' },
    proposal: { ...proposal, enterpriseId },
    unit,
    gateway: unit.domainGatewayUrl,
  }
}

/** What the unit says to an application. */
export interface Outcome {
  isMember: boolean
  /** What units of this kind are called. */
  unitWord?: string
}

export interface Choice {
  organ: Partial<SelectedOrgan>
  postType?: UserPostType
  questions: Question[]
}

export function applicationOf(
  { proposal, unit, gateway }: Invitation,
  { organ, postType, questions }: Choice,
): InvitedApplication {
  return {
    enterpriseName: proposal.enterpriseName ?? '',
    enterpriseId: proposal.enterpriseId,
    organId: organ.organId ?? '',
    organName: organ.organName ?? '',
    organNames: organ.organNames ?? '',
    userPostTypeId: postType?.postTypeId ?? '',
    userPostTypeName: postType?.postTypeName ?? '',
    userPostId: '',
    userPostName: '',
    auditGroupId: '',
    auditOrganId: '',
    auditOrganPath: '',
    autoAuditFlag: '',
    enterpriseCategoryName: unit.enterpriseCategoryName ?? '',
    provinceName: unit.provinceName ?? '',
    cityName: unit.cityName ?? '',
    districtName: unit.districtName ?? '',
    userId: proposal.userId ?? '',
    domainGatewayUrl: gateway,
    enterpriseCategory: unit.enterpriseCategory ?? '',
    customArgs: JSON.stringify(questions),
    inviteeId: proposal.userId ?? '',
  }
}
