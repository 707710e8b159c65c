// The pages of the main module that the directories open, each in a new web view.
import { openPage } from '@/common/bridge/openPage'
import { address, withQuery } from '@/common/http/address'
import type { NextPageRequest } from '@/common/types/pages'
import { useModuleStore } from '@/smallModules/store'
import type { BusinessUnitLink } from '../api/organDirectoryApi'

/** A page works in the current unit, unless its request names another. */
const inUnit = (enterpriseId: string | undefined): NextPageRequest =>
  enterpriseId && enterpriseId !== useModuleStore().userInfo?.enterpriseId ? { enterpriseId } : {}

export const openRecordList = (menuId: string, enterpriseId: string) =>
  openPage(address`/nativeload/application/list/index/${menuId}`, inUnit(enterpriseId))

interface RecordAddress {
  instantRoute: string
  menuId?: string
  businessId: string
}

/** The page finds the menu by itself when none is named. */
export const recordRoute = ({ instantRoute, menuId, businessId }: RecordAddress) =>
  address`/nativeload/businessdetails/${instantRoute}` +
  (menuId ? address`/${menuId}` : '') +
  address`/${businessId}/query`

/** The record behind an organisation: on the style page that its menu has for it, or as the usual detail. */
export function openOrganRecord(link: BusinessUnitLink, enterpriseId: string): void {
  const { styleId, instantRoute, businessId } = link
  const route = styleId
    ? address`/style/businessdetails/${styleId}/${instantRoute}/${businessId}`
    : recordRoute(link)
  openPage(route, inUnit(enterpriseId))
}

/** Which directory of which unit a non-staff page shows. Its query has these keys in this order. */
export interface DirectoryPlace {
  businessUrl: string
  dataSource: string
  enterpriseId: string
  enterpriseName: string
}

/** The place alone, of whatever also names it. */
const queryOf = ({ businessUrl, dataSource, enterpriseId, enterpriseName }: DirectoryPlace) => ({
  businessUrl,
  dataSource,
  enterpriseId,
  enterpriseName,
})

interface OrganQuery {
  id: string
  businessId?: string
  organName: string
  inviteModelId?: string
}

export function openNonStaffOrgan(
  place: DirectoryPlace,
  { id, businessId = '', organName, inviteModelId = '' }: OrganQuery,
  onReturn: () => void,
  options: NextPageRequest = {},
): void {
  const query = { id, businessId, ...queryOf(place), inviteModelId, organName }
  openPage(withQuery('/nonstaff/organDetail', query), options, onReturn)
}

interface PersonQuery {
  userId?: string
  userName?: string
}

/**
 * `named` says whom the page shows, by the identity as `id`. Someone who has only applied as a friend is named behind
 * their user instead: see `applicant`.
 */
export function openNonStaffPerson(
  place: DirectoryPlace,
  named: { id?: string; businessId?: string },
  { userId = '', userName = '' }: PersonQuery,
  applicant: { id?: string; applyIdentityId?: string } = {},
  onReturn?: () => void,
): void {
  const query = { ...named, ...queryOf(place), userId, userName, ...applicant }
  openPage(withQuery('/nonstaff/detail', query), {}, onReturn)
}
