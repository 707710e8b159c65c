// A user can share or publish a record, and create reminders about it. These requests create, change, delete
// and load the user's shares, publications and reminders.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type {
  PublishRecord,
  RemindingLog,
  ShareRecord,
  wqspBusinessRemindingLogCreateMeta,
} from '../types/recordLog'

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

export const createPublishLog = (entry: PublishRecord, route: string) =>
  change(address`/erp/${route}/auth/publish/log/create`, entry, { again: 'copies' })

export const modifyPublishLog = (entry: PublishRecord, route: string) =>
  change(address`/erp/${route}/auth/publish/log/modify`, entry, { again: 'copies' })

export const withdrawPublishLog = (publishId: string, route: string) =>
  change(address`/erp/${route}/auth/publish/log/withdrawById/${publishId}`, undefined, { again: 'refused' })

export const queryMyPublishListByBusinessId = (businessId: string, route: string) =>
  get<PublishRecord[] | null>(
    address`/erp/${route}/auth/publish/log/queryMyPublishListByBusinessId/${businessId}`,
  )

export const getPublishLogDetailsById = (publishId: string, route: string) =>
  get<PublishRecord | null>(address`/erp/${route}/auth/publish/log/getPublishLogDetailsById/${publishId}`)

export const createReminding = (reminder: wqspBusinessRemindingLogCreateMeta, route: string) =>
  change(address`/erp/${route}/auth/reminding/create`, reminder, { again: 'copies' })

export const modifyReminding = (reminder: RemindingLog, route: string) =>
  change(address`/erp/${route}/auth/reminding/modify`, reminder, { again: 'same' })

export const deleteReminding = (remindingId: string, route: string) =>
  businessRequest.remove(address`/erp/${route}/auth/reminding/deleteReminding/${remindingId}`)

export const queryMyRemindingListByBusinessId = (businessId: string, route: string) =>
  get<RemindingLog[] | null>(
    address`/erp/${route}/auth/reminding/queryMyRemindingListByBusinessId/${businessId}`,
  )

export const getRemindingLogDetailsById = (remindingId: string, route: string) =>
  get<RemindingLog | null>(address`/erp/${route}/auth/reminding/getRemindingLogDetailsById/${remindingId}`)
