// Requests to join a unit, and visiting one as a guest. The user's own record comes from session.ts.
import { address } from '@/common/http/address'
import type { LoginInfo } from '@/common/types/user'
import { registryRequest } from '../http/clients'

const { get, post } = registryRequest

export interface JoinRequest {
  applyId: string
  /** "1": waiting for review. */
  applyStatus?: string
  realName?: string
  mobile?: string
  enterpriseId?: string
  id_card?: string
  userPostId?: string
  userPostName?: string
  userPostTypeId?: string
  userPostTypeName?: string
}

/** Takes the whole request, with the post that the reviewer chose. */
export const acceptEnterpriseJoin = (form: JoinRequest) =>
  post(address`/registry/auth/enterprise/join/accept/${form.applyId}`, form)

export const queryApplyDetailsById = (applyId: string) =>
  get<JoinRequest | null>(address`/registry/auth/user/apply/queryApplyDetailsById/${applyId}`)

export const switchIdentityForGuest = (enterpriseId: string) =>
  post<LoginInfo>(address`/registry/auth/registry/switchIdentityForGuest/${enterpriseId}`)
