import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

export interface H5HelpConfig {
  titleName?: string
  /**
   * "1": the title is displayed above the article. Only used if the user has opened the article. (Some pages
   * also show an article automatically, because they have no other content.)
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
 * Loads a help article. If the request fails, an error message appears only if `isAskedFor` is true. Set it
 * if the user has opened the article.
 */
export const getH5HelpConfigByCode = (code: string, isAskedFor = false) =>
  registryRequest.get<H5HelpConfig | null>(
    address`/registry/unauth/helpconfig/getH5HelpConfigByCode/${code}`,
    undefined,
    { alertError: isAskedFor },
  )
