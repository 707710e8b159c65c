import { address, joinAddress } from '../http/address'
import type { HttpClient } from '../http/clientMethods'
import type {
  OrganChild,
  OrganRecord,
  OrganUserRecord,
  RegistryOrgan,
  UserPost,
  UserPostType,
} from '../types/organs'

/**
 * The `data` of a response to `deleteOrgan` if nothing was deleted, because the organisation still contains
 * members or other organisations.
 */
export const ORGAN_NOT_EMPTY = '1001'

/**
 * Creates the requests for a unit's organisations, members and posts. If `gateway` is set, the requests go
 * there instead of to the gateway of `client`, and contain the token only if `gateway` is trusted (see
 * `verifyAndTrustGateway`). The lists whose path contains "unauth" need no token.
 */
export function createOrganApi(client: HttpClient, gateway = '') {
  const at = (path: string) => (gateway ? joinAddress(gateway, path) : path)
  const get = <Data>(path: string, query?: object) => client.get<Data>(at(path), query)
  /**
   * Adds a record, or changes it if it has an `id`. If the response to an addition is lost, the user is not
   * advised to try again, because that could add the record twice.
   */
  const save = <Data>(path: string, record: { id?: string }) =>
    client.change<Data>(at(path), record, { again: record.id ? 'same' : 'copies' })
  const remove = <Data>(path: string) => client.remove<Data>(at(path))

  return {
    /**
     * Loads the organisations and members directly below an organisation. For the top level, pass the unit's
     * id as `organId`.
     */
    getOrganAndUserByOrganId: (query: { organId: string; organType?: string }) =>
      get<OrganChild[] | null>('/basic/auth/user/organuser/getOrganAndUserByOrganId', query),

    getOrgan: (id: string) => get<OrganRecord | null>(address`/basic/auth/user/organ/get/${id}`),
    /**
     * Adds an organisation, or changes it if it has an `id`. `data` of the response is the organisation's id.
     */
    saveOrgan: (organ: OrganRecord) => save<string>('/basic/auth/user/organ/save', organ),
    /**
     * Deletes an organisation. If it is not empty, it stays, and `data` of the response is `ORGAN_NOT_EMPTY`.
     */
    deleteOrgan: (id: string) => remove(address`/basic/auth/user/organ/deleteByLogic/${id}`),
    listAllOrganTypes: () =>
      get<{ id: string; organTypeName: string }[] | null>('/basic/auth/organ/type/listAll'),

    getOrganUserByOrganUserId: (identityId: string) =>
      get<OrganUserRecord | null>(address`/basic/auth/user/getOrganUserByOrganUserId/${identityId}`),
    /** Adds a member, or changes the member if the record has an `id`. */
    addOrganUser: (member: OrganUserRecord) =>
      save<{ id?: string } | null>('/basic/auth/user/organuser/addOrganUser', member),
    deleteOrganUser: (id: string) => remove(address`/basic/auth/user/organuser/deleteByLogic/${id}`),

    getEnterprisePostTypeList: () =>
      get<UserPostType[] | null>('/basic/auth/user/userposttype/getEnterprisePostTypeList'),
    getPostListByEnterpriseId: (enterpriseId: string) =>
      get<UserPost[] | null>('/basic/unauth/userpost/getPostListByEnterpriseId', { enterpriseId }),
    /** Loads the roles that people can choose from when they join the unit, such as teacher or alumnus. */
    getUserPostTypeJoin: (enterpriseId: string) =>
      get<UserPostType[] | null>('/basic/unauth/userposttype/getUserPostTypeJoin', { enterpriseId }),
    /**
     * Loads one role of a unit, such as teacher or alumnus. `customArgs` is the JSON text of the questions
     * that people must answer when they apply for this role.
     */
    getUserPostDetailsById: (postTypeId: string) =>
      get<{ customArgs?: string } | null>(
        address`/basic/unauth/userpost/getUserPostDetailsById/${postTypeId}`,
      ),

    getOrganListByParentId: (organId: string) =>
      get<RegistryOrgan[] | null>('/basic/unauth/registry/getOrganListByParentId', { organId }),
    getOrganListByOrganName: (enterpriseId: string, organName: string) =>
      get<RegistryOrgan[] | null>('/basic/unauth/registry/getOrganListByOrganName', {
        enterpriseId,
        organName,
      }),
  }
}
