import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

export interface H5HelpConfig {
  titleName?: string
  /**
   * "1" shows the title of the article, if the user has opened the article. If the article appears in place
   * of missing content, this setting has no effect.
   */
  titleShow?: string
  /** The article as HTML. */
  h5Content?: string
  /** JSON text of a list of `HelpButton`. */
  buttonJson?: string
}

export interface HelpButton {
  buttonName?: string
  buttonType?: string
}

/**
 * Loads a help article. Set `isAskedFor` if the user has opened the article. Only then does an error message
 * appear if the request fails.
 */
export const getH5HelpConfigByCode = (code: string, isAskedFor = false) =>
  registryRequest.get<H5HelpConfig | null>(
    address`/registry/unauth/helpconfig/getH5HelpConfigByCode/${code}`,
    undefined,
    { alertError: isAskedFor },
  )
