import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

export interface H5HelpConfig {
  titleName?: string
  /** Markup. */
  h5Content?: string
}

/** Fails without a toast: help is shown unasked. */
export const getH5HelpConfigByCode = (code: string) =>
  registryRequest.get<H5HelpConfig | null>(
    address`/registry/unauth/helpconfig/getH5HelpConfigByCode/${code}`,
    undefined,
    { alertError: false },
  )
