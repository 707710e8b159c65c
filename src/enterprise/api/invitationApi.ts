import { address } from '@/common/http/address'
import { businessClient } from '@/smallModules/clients'

export const acceptInvite = (body: { inviteId: string }) =>
  businessClient.post('/basic/auth/user/invite/accept', body)
export const refuseInvite = (body: { inviteId: string; refuseReason: string }) =>
  businessClient.post('/basic/auth/user/invite/refuse', body)
/** For an invitation that only has to be seen. */
export const confirmInvite = (inviteId: string) =>
  businessClient.post(address`/personal/auth/enterprise/invite/confirmInvite/${inviteId}`)
