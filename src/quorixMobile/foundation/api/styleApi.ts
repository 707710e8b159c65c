// Requests for style pages (pages that administrators have built). A style page can be the page of a menu or
// a dashboard. It can also replace the upper part of a record's page.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'

const { get } = businessRequest
const quietly = { alertError: false }

export interface StyleFacts {
  menuId?: string
  instantRoute?: string
  styleName?: string
  /** One of `PageKind`. */
  styleType?: string
}

export interface MenuStyle extends StyleFacts {
  /** The definition of the style page, as JSON text. */
  styleStr?: string
  /**
   * Only used if the style page replaces the upper part of a record's page. Lists the other parts of the
   * record's page that stay visible, as JSON text: a list of {`titleKey`}.
   */
  configJson?: string
}

export interface IndexStyle extends StyleFacts {
  h5StyleStr?: string
}

/** `data` is empty if the style page does not exist. If the request fails, no error message appears. */
export const getMenuStyleById = (styleId: string, type: string) =>
  get<MenuStyle | null>(address`/basic/unauth/style/getMenuStyleById/${styleId}/${type}`, undefined, quietly)

export const getErpMenuStyleById = (styleId: string) =>
  get<MenuStyle | null>(address`/basic/unauth/style/getErpMenuStyleById/${styleId}/2`, undefined, quietly)

/**
 * Loads a style page that is displayed as a page of its own or in a tab. For the style page of a popup or of a
 * whole record page, use `getMenuStyleById`. For a part of a record page, use `getErpMenuStyleById`.
 */
export const getIndexH5StyleById = (styleId: string) =>
  get<IndexStyle | null>(address`/basic/auth/style/getIndexH5StyleById/${styleId}`)
