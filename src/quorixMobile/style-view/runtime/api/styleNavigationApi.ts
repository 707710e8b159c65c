// Loads the navigation of a website that consists of style pages. `gateway` is the business gateway of the
// current page.
import { address, joinAddress } from '@/common/http/address'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { Size } from '../../core/types'
import type { StyleLink } from '../../shared/links/styleLink'

const NAVIGATION = '/basic/unauth/style/navigation'

export interface NavigationEntry extends StyleLink {
  navName?: string
  children?: NavigationEntry[] | null
  /** If set, the branch is expanded when the navigation opens. */
  showmenu?: boolean
}

export interface Crumb extends StyleLink {
  name?: string
}

export function queryNavigationTree(gateway: string, query: { navigationId: string; depth: Size }) {
  const body = { itemName: '', menuId: '', parentId: '', styleId: '', ...query }
  return businessRequest.load<NavigationEntry[] | null>(
    joinAddress(gateway, `${NAVIGATION}/queryNavigationTree`),
    body,
  )
}

export const queryNavigationCrumb = async (gateway: string, navigationId: string, indexFlag: string) =>
  businessRequest.get<Crumb[] | null>(
    joinAddress(gateway, NAVIGATION + address`/crumb/${navigationId}/${indexFlag}`),
  )
