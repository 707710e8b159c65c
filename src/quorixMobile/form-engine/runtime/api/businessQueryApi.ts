// What the record pickers ask. `route` is the record type: the `instantRoute` of its menu.
import { address } from '@/common/http/address'
import type { Paging } from '@/common/types/envelope'
import { queryBusinessEs } from '../../../foundation/api/businessApi'
import { businessRequest } from '../../../foundation/http/clients'
import type { MenuMeta } from '../../../foundation/types/menu'
import type { BusinessListQuery } from '../../../foundation/types/query'
import type { BusinessRecord } from '../../../foundation/types/record'

export { getDialogDetailsById, getSearchFormJson } from '../../../foundation/api/menuMetaApi'

const { get, post } = businessRequest

/** The paging travels in the body as well as in the address. */
export const queryBusinessList = (route: string, query: BusinessListQuery & Paging) =>
  queryBusinessEs(route, query, query)

export const getBusinessById = (route: string, id: string) =>
  get<BusinessRecord | null>(address`/erp/${route}/auth/business/get/${id}`)

export const queryForTree = <Row>(body: object) =>
  post<Row[] | null>('/erp/business/auth/business/es/queryForTree', body)

/** Unlike the record screens' request of this name, it shows its failure. */
export const getMenuMetaById = (menuId: string) =>
  get<MenuMeta>(address`/erp/management/auth/menu/getMenuMetaById/${menuId}`)
