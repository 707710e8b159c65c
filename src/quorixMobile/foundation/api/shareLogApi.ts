// A user can share a record. These requests create, change, withdraw and load the user's shares.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { ShareRecord } from '../types/recordLog'

const { get, post } = businessRequest

export const createShareLog = (entry: ShareRecord, route: string) =>
  post(address`/erp/${route}/auth/share/log/create`, entry, { creates: true })

export const modifyShareLog = (entry: ShareRecord, route: string) =>
  post(address`/erp/${route}/auth/share/log/modify`, entry)

export const withdrawShareLog = (shareId: string, route: string) =>
  post(address`/erp/${route}/auth/share/log/withdrawById/${shareId}`)

export const queryMyShareListByBusinessId = (businessId: string, route: string) =>
  get<ShareRecord[] | null>(address`/erp/${route}/auth/share/log/queryMyShareListByBusinessId/${businessId}`)

export const getShareLogDetailsById = (shareId: string, route: string) =>
  get<ShareRecord | null>(address`/erp/${route}/auth/share/log/getShareLogDetailsById/${shareId}`)
