// A user can publish a record. These requests create, change, withdraw and load the user's publications.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { PublishRecord } from '../types/recordLog'

const { get, change } = businessRequest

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
