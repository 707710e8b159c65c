// A user can create reminders about a record. These requests create, change, delete and load them.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { RemindingLog, wqspBusinessRemindingLogCreateMeta } from '../types/recordLog'

const { get, change } = businessRequest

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
