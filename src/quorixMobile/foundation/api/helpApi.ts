import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

export interface H5HelpConfig {
  titleName?: string
  /** "1": the title is shown where the user has asked for the article. */
  titleShow?: string
  /** Markup. */
  h5Content?: string
  /** JSON text of a list of `HelpButton`. */
  buttonJson?: string
}

export interface HelpButton {
  buttonName?: string
  buttonType?: string
}

/** A failure is shown only when the user has asked for the article. */
export const getH5HelpConfigByCode = (code: string, isAskedFor = false) =>
  registryRequest.get<H5HelpConfig | null>(
    address`/registry/unauth/helpconfig/getH5HelpConfigByCode/${code}`,
    undefined,
    { alertError: isAskedFor },
  )
