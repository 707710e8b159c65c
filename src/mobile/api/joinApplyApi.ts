// Requests for applications to join a unit. `gateway` is the gateway of that unit. Call `trustGateways` or
// `verifyAndTrustGateway` first. Requests to a gateway that is not trusted are not sent, and the promise
// rejects.
import { address, joinAddress } from '@/common/http/address'
import { domainGatewayClient } from '@/smallModules/clients'

/**
 * The application of a user who accepts an invitation to a unit. All fields are texts. Those without a value
 * are empty.
 */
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
  /** Both `userId` and `inviteeId` contain the user id from the invitation. */
  userId: string
  inviteeId: string
  domainGatewayUrl: string
  enterpriseCategory: string
  /** The questions that the unit asks applicants, with the user's answers, as a JSON text. */
  customArgs: string
}

/**
 * Sends an application. The status is 200 if it was submitted, and `ALREADY_MEMBER` if the user already
 * belongs to the unit.
 */
export const autonomyInvite = (gateway: string, application: InvitedApplication) =>
  domainGatewayClient.change(joinAddress(gateway, '/basic/unauth/user/apply/autonomyInvite'), application, {
    again: 'copies',
    errorNext: true,
  })
/**
 * Loads the unit's settings for its pages, as a JSON text. `invitePage` contains the texts for the page on
 * which users accept an invitation.
 */
export const getEnterpriseShowConfig = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<string | null>(
    joinAddress(gateway, address`/basic/unauth/enterprise/getEnterpriseShowConfig/${enterpriseId}`),
  )

/**
 * Loads the chat between the applicant and the people who review the application. Open it with `openChat`.
 */
export const queryAuditGroupSession = (gateway: string, applicationId: string) =>
  domainGatewayClient.load<object | null>(
    joinAddress(gateway, address`/basic/auth/user/apply/queryAuditGroupSession/${applicationId}`),
  )
