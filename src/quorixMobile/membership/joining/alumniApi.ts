// Requests to an alumni unit's own gateway. The gateway compares the people who join with the unit's records.
import { address, joinAddress } from '@/common/http/address'
import { businessRequest, pageRequest } from '@/quorixMobile/foundation/http/clients'
import type { FormMeta } from '@/quorixMobile/foundation/types/menu'
import type { BusinessSaveRequest, BusinessSaveResult } from '@/quorixMobile/foundation/types/record'

/** Where a unit stores its records of one type of people, such as alumni. */
export interface EnterpriseUserTypeConfig {
  menuId: string
  instantRoute: string
  /** The keys of the record fields that contain the person's name and phone number. */
  userNameKey: string
  mobileKey: string
  modelId: string
}

/** A record that may be about the person who joins. */
export interface AlumniMatchRecord {
  businessId: string
  title?: string
  columnList?: { name: string; value?: string }[]
}

/** Loads where a unit stores its records of one type of people, such as alumni. */
export const queryEnterpriseUserType = (
  gateway: string,
  unit: { appKey: string; userType: string; enterpriseId: string },
) =>
  pageRequest.get<EnterpriseUserTypeConfig | null>(
    joinAddress(
      gateway,
      address`/basic/unauth/enterprise/config/queryEnterpriseUserType/${unit.appKey}/${unit.userType}/${unit.enterpriseId}`,
    ),
  )

const MATCH = '2001'
const BIND = '1005'
const ADD = '1006'

export const findMatches = (
  gateway: string,
  { instantRoute, menuId, modelId, userNameKey, mobileKey }: EnterpriseUserTypeConfig,
  person: { enterpriseId: string; name?: string; mobile?: string },
) =>
  businessRequest.load<AlumniMatchRecord[] | null>(
    joinAddress(gateway, address`/erp/${instantRoute}/auth/business/custom/model/multiQueryList`),
    {
      ...{ enterpriseId: person.enterpriseId, menuId, modelId, command: MATCH },
      [userNameKey]: person.name,
      [mobileKey]: person.mobile,
    },
  )

export const bindRecords = (
  gateway: string,
  { instantRoute, menuId }: EnterpriseUserTypeConfig,
  businessIds: string[],
) =>
  businessRequest.change(
    joinAddress(gateway, address`/erp/${instantRoute}/auth/business/custom/model/operate`),
    { menuId, command: BIND, businessIds: businessIds.join(',') },
    { again: 'refused' },
  )

export const getJoinForm = (gateway: string, menuId: string) =>
  businessRequest.get<FormMeta | null>(
    joinAddress(gateway, address`/erp/management/auth/menu/getFormJsonDataByMenuId/${menuId}`),
  )

export const saveJoinForm = (gateway: string, instantRoute: string, request: BusinessSaveRequest) =>
  businessRequest.change<BusinessSaveResult | null>(
    joinAddress(gateway, address`/erp/${instantRoute}/auth/business/save`),
    { ...request, command: ADD },
    { again: 'copies' },
  )
