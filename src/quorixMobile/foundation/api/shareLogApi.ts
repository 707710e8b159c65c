// A user can share a record. These requests create, change, withdraw and load the user's shares.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { ShareRecord } from '../types/recordLog'

const { get, change } = businessRequest

export const createShareLog = (entry: ShareRecord, route: string) =>
  change(address`/erp/${route}/auth/share/log/create`, entry, { again: 'copies' })

export const modifyShareLog = (entry: ShareRecord, route: string) =>
  change(address`/erp/${route}/auth/share/log/modify`, entry, { again: 'copies' })

export const withdrawShareLog = (shareId: string, route: string) =>
  change(address`/erp/${route}/auth/share/log/withdrawById/${shareId}`, undefined, { again: 'refused' })

export const queryMyShareListByBusinessId = (businessId: string, route: string) =>
  get<ShareRecord[] | null>(address`/erp/${route}/auth/share/log/queryMyShareListByBusinessId/${businessId}`)

export const getShareLogDetailsById = (shareId: string, route: string) =>
  get<ShareRecord | null>(address`/erp/${route}/auth/share/log/getShareLogDetailsById/${shareId}`)
