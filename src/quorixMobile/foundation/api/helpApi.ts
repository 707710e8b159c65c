import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

export interface H5HelpConfig {
  titleName?: string
  /**
   * "1": the title is displayed above the article. This setting only applies if the user has opened the
   * article, and not if a page shows the article automatically.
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
 * Loads a help article. Set `isAskedFor` if the user has opened the article. An error message then appears if
 * the request fails.
 */
export const getH5HelpConfigByCode = (code: string, isAskedFor = false) =>
  registryRequest.get<H5HelpConfig | null>(
    address`/registry/unauth/helpconfig/getH5HelpConfigByCode/${code}`,
    undefined,
    { alertError: isAskedFor },
  )
