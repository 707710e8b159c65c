// The requests about people who pass the gates of a residential community.
import { address, withQuery } from '@/common/http/address'
import type { Page } from '@/common/types/envelope'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'

const { get, load, change } = businessRequest
const AUTH = '/erp/third/auth/yqfk'
const OPEN = '/erp/third/unauth/yqfk'

/** "1": into the community. "2": out of it. */
export type Direction = '1' | '2'
export const directionNames: Record<string, string> = { 1: '进小区', 2: '出小区' }

/** A resident of a household. */
export interface YqfkUser {
  id: string
  userName?: string
  mobile?: string
  idCard?: string
  /**
   * The name with some characters hidden by the backend, for example 刘*国. The other fields that begin with
   * `desens` are masked in the same way.
   */
  desensUserName?: string
  desensIdCard?: string
  communityId?: string
  communityName?: string
  /** The address of the household. */
  detailsInfo?: string
  /** "1": approved. "2": rejected. "0" or empty: not audited yet. */
  auditStatus?: string
}

/** A registered pass: one person who leaves or enters the community through a gate. */
export interface YqfkRecord {
  id: string
  communityId?: string
  communityName?: string
  gateName?: string
  detailsInfo?: string
  ioTypeName?: string
  userName?: string
  mobile?: string
  createDate?: string
  /** "1": the person may pass. */
  goOutStatus?: string
  /** The backend's text that says whether the person may pass. */
  goOutNotice?: string
  desensUserName?: string
  desensIdCard?: string
  desensUserMobile?: string
}

export interface HandlerRecordRequest {
  /** The id of the picked resident. Empty if the person was typed in. */
  yqfkUserId: string
  userName: string
  idCard: string
  mobile: string
  ioType: string
  ioTypeName: string
  detailsInfo: string
  gateId?: string
}

export interface PropertyGate {
  gateId: string
  gateName?: string
  communityName?: string
}

/** With a page size of 0, the backend returns the whole list. */
const whole = (path: string) => withQuery(path, { pageNum: 1, pageSize: 0 })

export const getYqfkUser = (residentId: string) =>
  get<YqfkUser | null>(AUTH + address`/user/get/${residentId}`)

/** The backend knows this path only with two slashes after "third". */
export const auditYqfkUser = (body: { relationId: string; auditStatus: '1' | '2' }) =>
  change('/erp/third//auth/yqfk/user/audit', body, { again: 'refused' })

export const saveYqfkRecord = (body: { relationId: string; communityId?: string; ioType: Direction }) =>
  change<YqfkRecord | null>(`${OPEN}/record/save`, body, { again: 'copies' })

export const getDetailByRecordId = (recordId: string) =>
  get<YqfkRecord | null>(AUTH + address`/record/getDetailByRecordId/${recordId}`)

export const getUserRecordList = (residentId: string, communityId: string) =>
  load<Page<YqfkRecord> | null>(whole(OPEN + address`/record/getUserRecordList/${residentId}/${communityId}`))

export const getSameUserRecordList = (communityId: string, detailsInfo: string) =>
  load<Page<YqfkRecord> | null>(
    whole(OPEN + address`/record/getSameUserRecordList/${communityId}/${detailsInfo}`),
  )

/** Returns the gate at which the signed-in user works. */
export const getPropertyGate = () => get<PropertyGate | null>(`${AUTH}/propertyGate/getByIdentityId`)

export const getCommunityByGateId = (gateId: string) =>
  get<{ communityId?: string } | null>(OPEN + address`/basic/getCommunityByGateId/${gateId}`)

/** `templateDesc` in the response says how an address is written in this community. */
export const getTemplateByCommunityId = (communityId: string) =>
  get<{ templateDesc?: string } | null>(OPEN + address`/basic/getTemplateByCommunityId/${communityId}`)

export const getUsersByDetailsInfo = (detailsInfo: string) =>
  load<YqfkUser[] | null>(AUTH + address`/userhandler/getByDetailsInfo/${detailsInfo}`)

/** Returns false if another resident has the same phone number or certificate. */
export const propertyCheckUser = (body: {
  id: string
  detailsInfo: string
  mobile: string
  idCard: string
}) => load<boolean | null>(`${AUTH}/user/propertyCheckUser`, body)

/** Registers a pass whose data was entered by hand at the gate. */
export const saveHandlerRecord = (body: HandlerRecordRequest) =>
  change<YqfkRecord | null>(`${AUTH}/recordhandler/save`, body, { again: 'copies' })
