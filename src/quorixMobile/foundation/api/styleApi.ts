// Requests for the style pages of menus, record heads and dashboards.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'

const { get } = businessRequest
const quietly = { alertError: false }

export interface StyleFacts {
  menuId?: string
  instantRoute?: string
  styleName?: string
  styleType?: string
}

export interface MenuStyle extends StyleFacts {
  /** JSON text of the style definition. */
  styleStr?: string
  /**
   * JSON text of a list of {`titleKey`}: the parts of a record's detail page that are still shown when a
   * style page replaces its head.
   */
  configJson?: string
}

export interface IndexStyle extends StyleFacts {
  h5StyleStr?: string
}

/** `data` is empty if there is no such style page. No error message appears if the request fails. */
export const getMenuStyleById = (styleId: string, type: string) =>
  get<MenuStyle | null>(address`/basic/unauth/style/getMenuStyleById/${styleId}/${type}`, undefined, quietly)

export const getErpMenuStyleById = (styleId: string) =>
  get<MenuStyle | null>(address`/basic/unauth/style/getErpMenuStyleById/${styleId}/2`, undefined, quietly)

export const getIndexH5StyleById = (styleId: string) =>
  get<IndexStyle | null>(address`/basic/auth/style/getIndexH5StyleById/${styleId}`)
