// Applications to join a unit. A `gateway` is the unit's own: it gets the token only once it is trusted.
import { address, joinAddress } from '@/common/http/address'
import { domainGatewayClient, registryClient } from '@/smallModules/clients'

export interface MyApplyItem {
  id: string
  enterpriseName: string
  applyTime?: string
  userPostTypeName?: string
  organName?: string
  /** "1" under review, "2" approved, "3" refused. */
  applyStatus?: string
  /** Named by the registry, so it may be trusted: see `trustGateways`. */
  businessDomainGateway?: string
}

/** Sent by someone who follows an invitation. All are texts, and empty without a value. */
export interface InvitedApplication {
  enterpriseName: string
  enterpriseId: string
  organId: string
  organName: string
  organNames: string
  userPostTypeId: string
  userPostTypeName: string
  userPostId: string
  userPostName: string
  auditGroupId: string
  auditOrganId: string
  auditOrganPath: string
  autoAuditFlag: string
  enterpriseCategoryName: string
  provinceName: string
  cityName: string
  districtName: string
  /** Both are the user whom the invitation names. */
  userId: string
  inviteeId: string
  domainGatewayUrl: string
  enterpriseCategory: string
  /** JSON text of the post type's questions with their answers. */
  customArgs: string
}

export const ALREADY_MEMBER = 206

/** 200: submitted; `ALREADY_MEMBER`: there is nothing to apply for. */
export const autonomyInvite = (gateway: string, application: InvitedApplication) =>
  domainGatewayClient.post(joinAddress(gateway, '/basic/unauth/user/apply/autonomyInvite'), application, {
    creates: true,
  })
/** JSON text; its `invitePage` words the page on which an invitation is followed. */
export const getEnterpriseShowConfig = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<string | null>(
    joinAddress(gateway, address`/basic/unauth/enterprise/getEnterpriseShowConfig/${enterpriseId}`),
  )

export const queryMyApplyList = (userId: string | undefined) =>
  registryClient.post<MyApplyItem[] | null>('/registry/auth/user/apply/queryMyApplyList', { userId })
/** The chat with those who examine an application, for the shell to open. */
export const queryAuditGroupSession = (gateway: string, applicationId: string) =>
  domainGatewayClient.post<object | null>(
    joinAddress(gateway, address`/basic/auth/user/apply/queryAuditGroupSession/${applicationId}`),
  )
