import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

export interface H5HelpConfig {
  titleName?: string
  /**
   * "1": the article is shown with its title. Only used if the user has opened the article, and not if the
   * article appears in place of missing content.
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
 * Loads a help article. Set `isAskedFor` if the user has opened the article. Otherwise no error message
 * appears if the request fails.
 */
export const getH5HelpConfigByCode = (code: string, isAskedFor = false) =>
  registryRequest.get<H5HelpConfig | null>(
    address`/registry/unauth/helpconfig/getH5HelpConfigByCode/${code}`,
    undefined,
    { alertError: isAskedFor },
  )
