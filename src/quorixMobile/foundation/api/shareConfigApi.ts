import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

export interface ShareConfig {
  /** JSON text. If the share type is "0", it contains `DownloadAddresses`. */
  shareArgs?: string
}

export interface DownloadAddresses {
  iphoneDowntUrl?: string
  androidDowntUrl?: string
}

export const getShareConfig = (appKey: string, shareType: string) =>
  registryRequest.get<ShareConfig | null>(
    address`/registry/unauth/shareconfig/getConfig/${appKey}/${shareType}`,
  )
