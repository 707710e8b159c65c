import { address, joinAddress } from '../http/address'
import type { HttpClient } from '../http/client'
import type {
  OrganChild,
  OrganRecord,
  OrganUserRecord,
  RegistryOrgan,
  UserPost,
  UserPostType,
} from '../types/organs'

/** In `data` of a `deleteOrgan` that deleted nothing: the organisation still has members or organisations. */
export const ORGAN_NOT_EMPTY = '1001'

/**
 * A unit's organisations, members and posts. Without a `gateway` the client's own is asked; a named one gets the
 * token only once it is trusted (see `confirmGateway`). The lists under "unauth" need none.
 */
export function createOrganApi(client: HttpClient, gateway = '') {
  const at = (path: string) => (gateway ? joinAddress(gateway, path) : path)
  const get = <Data>(path: string, query?: object) => client.get<Data>(at(path), query)
  /** Without an id it is a new one. */
  const save = <Data>(path: string, record: { id?: string }) =>
    client.post<Data>(at(path), record, { creates: !record.id })
  const remove = <Data>(path: string) => client<Data>({ url: at(path), method: 'DELETE' })

  return {
    /** What is directly below an organisation; a unit's id stands for the unit itself. */
    getOrganAndUserByOrganId: (query: { organId: string; organType?: string }) =>
      get<OrganChild[] | null>('/basic/auth/user/organuser/getOrganAndUserByOrganId', query),

    getOrgan: (id: string) => get<OrganRecord | null>(address`/basic/auth/user/organ/get/${id}`),
    /** Adds an organisation or changes one. `data` is its id. */
    saveOrgan: (organ: OrganRecord) => save<string>('/basic/auth/user/organ/save', organ),
    /** See `ORGAN_NOT_EMPTY`. */
    deleteOrgan: (id: string) => remove(address`/basic/auth/user/organ/deleteByLogic/${id}`),
    listAllOrganTypes: () =>
      get<{ id: string; organTypeName: string }[] | null>('/basic/auth/organ/type/listAll'),

    getOrganUserByOrganUserId: (identityId: string) =>
      get<OrganUserRecord | null>(address`/basic/auth/user/getOrganUserByOrganUserId/${identityId}`),
    /** It changes one who has an id. */
    addOrganUser: (member: OrganUserRecord) =>
      save<{ id?: string } | null>('/basic/auth/user/organuser/addOrganUser', member),
    deleteOrganUser: (id: string) => remove(address`/basic/auth/user/organuser/deleteByLogic/${id}`),

    getEnterprisePostTypeList: () =>
      get<UserPostType[] | null>('/basic/auth/user/userposttype/getEnterprisePostTypeList'),
    getPostListByEnterpriseId: (enterpriseId: string) =>
      get<UserPost[] | null>('/basic/unauth/userpost/getPostListByEnterpriseId', { enterpriseId }),
    /** Those that someone who joins may choose. */
    getUserPostTypeJoin: (enterpriseId: string) =>
      get<UserPostType[] | null>('/basic/unauth/userposttype/getUserPostTypeJoin', { enterpriseId }),
    /** `customArgs` is the JSON text of the questions that the post type asks of an applicant. */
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
