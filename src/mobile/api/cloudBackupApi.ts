import { address } from '@/common/http/address'
import type { Page } from '@/common/types/envelope'
import { businessClient, registryClient } from '@/smallModules/clients'

/** A server on which users can store their backups. */
export interface CloudBackupDomain {
  domainId: string
  domainName?: string
  serviceProvider?: string
  serviceProviderContact?: string
  servicePrice?: string
}

/** "card": a backup of the contact cards. "etps": a backup of the units. */
export type CloudBackupType = 'card' | 'etps'

export interface CloudBackupHistory {
  appKey?: string
  userId?: string
  type: CloudBackupType
  /** The time when the backup was created, as a text that the user can read. */
  title: string
  /** The `domainId` of the server that the user has chosen. Empty if the user has chosen none. */
  serviceProviderId: string
  content: Record<string, unknown>
}

export type StoredBackup = Pick<CloudBackupHistory, 'title' | 'type'> & { id: string }

export const queryCloudBackupBusinessDomain = () =>
  registryClient.load<CloudBackupDomain[] | null>(
    '/registry/unauth/domain/queryCloudBackupBusinessDomain',
    {},
  )
export const queryCloudHistory = (query: {
  appKey?: string
  userId?: string
  pageNum: number
  pageSize: number
  type: CloudBackupType
}) => businessClient.load<Page<StoredBackup> | null>('/personal/auth/cloud/history/query', query)
/** Stores a new backup on the server, including its content. */
export const createCloudHistory = (history: CloudBackupHistory) =>
  businessClient.change('/personal/auth/cloud/history/create', history, { again: 'copies' })
export const deleteCloudHistory = (id: string) =>
  businessClient.change('/personal/auth/cloud/history/delete', { id }, { again: 'refused' })
/** Loads one backup. Its `content` is returned as a JSON text. */
export const downloadCloudStorage = (id: string) =>
  businessClient.get<{ content?: string } | null>(address`/personal/auth/cloud/storage/download/${id}`)
