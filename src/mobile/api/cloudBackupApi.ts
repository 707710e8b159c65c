import { address } from '@/common/http/address'
import type { Page } from '@/common/types/envelope'
import { businessClient, registryClient } from '@/smallModules/clients'

/** Whoever keeps backups for a user. */
export interface CloudBackupDomain {
  domainId: string
  domainName?: string
  serviceProvider?: string
  serviceProviderContact?: string
  servicePrice?: string
}

/** The cards, or the units. */
export type CloudBackupType = 'card' | 'etps'

export interface CloudBackupHistory {
  appKey?: string
  userId?: string
  type: CloudBackupType
  /** When it was made. */
  title: string
  /** A `domainId`; empty when the user chose none. */
  serviceProviderId: string
  content: Record<string, unknown>
}

export type StoredBackup = Pick<CloudBackupHistory, 'title' | 'type'> & { id: string }

export const queryCloudBackupBusinessDomain = () =>
  registryClient.post<CloudBackupDomain[] | null>(
    '/registry/unauth/domain/queryCloudBackupBusinessDomain',
    {},
  )
export const queryCloudHistory = (query: {
  appKey?: string
  userId?: string
  pageNum: number
  pageSize: number
  type: CloudBackupType
}) => businessClient.post<Page<StoredBackup> | null>('/personal/auth/cloud/history/query', query)
export const createCloudHistory = (history: CloudBackupHistory) =>
  businessClient.post('/personal/auth/cloud/history/create', history, { creates: true })
export const deleteCloudHistory = (id: string) =>
  businessClient.post('/personal/auth/cloud/history/delete', { id })
/** `content` comes back as JSON text. */
export const downloadCloudStorage = (id: string) =>
  businessClient.get<{ content?: string } | null>(address`/personal/auth/cloud/storage/download/${id}`)
