// Organisations and members by the handful. Single ones are asked for with `organApi` (`smallModules/api/unitGatewayApi.ts`).
import { address, withQuery } from '@/common/http/address'
import type { OrganChild, OrganUserRecord } from '@/common/types/organs'
import { businessClient } from '@/smallModules/clients'

/** An organisation that the platform suggests for a unit of this kind. */
export interface OrganTemplate {
  id: string
  label: string
  organTemplateId?: string
  children?: OrganTemplate[] | null
}

export const getOrganTemplateList = () =>
  businessClient.get<OrganTemplate[] | null>('/basic/auth/category/getOrganTemplateList')
/** Creates the organisations of these templates. */
export const loadOrganByOrganIds = (ids: string[]) =>
  businessClient.post(
    withQuery('/basic/auth/registry/loadOrganByOrganIds', { ids: ids.join(',') }),
    undefined,
    { creates: true },
  )

/** What `organApi` reads, for a look that nobody has asked for: nobody is told when it fails. */
export const readLevelQuietly = (organId: string) =>
  businessClient.get<OrganChild[] | null>(
    '/basic/auth/user/organuser/getOrganAndUserByOrganId',
    { organId, organType: '' },
    { alertError: false },
  )

/** Refuses for whoever has no record, which is no fault. */
export const findMember = (identityId: string) =>
  businessClient.get<OrganUserRecord | null>(
    address`/basic/auth/user/getOrganUserByOrganUserId/${identityId}`,
    undefined,
    { alertError: false },
  )
/** The unit's members who may be the same person. */
export const getSameUser = (person: { userName: string; mobile: string }) =>
  businessClient.post<OrganUserRecord[] | null>('/basic/auth/user/enterprise/getSameUser', person)
export const addBatchOrganUser = (members: OrganUserRecord[]) =>
  businessClient.post('/basic/auth/user/organuser/addBatchOrganUser', members, { creates: true })
