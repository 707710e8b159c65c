// Opens pages of the main module, each in a new web view.
import { openPage } from '@/common/bridge/openPage'
import { address, withQuery } from '@/common/http/address'
import type { NextPageRequest } from '@/common/types/pages'
import { useModuleStore } from '@/smallModules/store'
import type { BusinessUnitLink } from '../api/organDirectoryApi'

/**
 * Returns the option that is needed to open a page for another unit. Without this option, the page uses the
 * user's current unit.
 */
const inUnit = (enterpriseId: string | undefined): NextPageRequest =>
  enterpriseId && enterpriseId !== useModuleStore().userInfo?.enterpriseId ? { enterpriseId } : {}

/** Opens the list with the records of a menu, in the given unit. */
export const openRecordList = (menuId: string, enterpriseId: string) =>
  openPage(address`/nativeload/application/list/index/${menuId}`, inUnit(enterpriseId))

interface RecordAddress {
  instantRoute: string
  menuId?: string
  businessId: string
}

/**
 * Returns the route of the page with a record's details. If `menuId` is missing, that page finds the menu
 * itself.
 */
export const recordRoute = ({ instantRoute, menuId, businessId }: RecordAddress) =>
  address`/nativeload/businessdetails/${instantRoute}` +
  (menuId ? address`/${menuId}` : '') +
  address`/${businessId}/query`

/**
 * Opens the record that belongs to an organisation. If its menu has a style page for such records, that page
 * opens, otherwise the usual page with details.
 */
export function openOrganRecord(link: BusinessUnitLink, enterpriseId: string): void {
  const { styleId, instantRoute, businessId } = link
  const route = styleId
    ? address`/style/businessdetails/${styleId}/${instantRoute}/${businessId}`
    : recordRoute(link)
  openPage(route, inUnit(enterpriseId))
}

/** One directory of one unit. The query of its pages contains these keys in this order. */
export interface DirectoryPlace {
  businessUrl: string
  dataSource: string
  enterpriseId: string
  enterpriseName: string
}

/** Returns only the keys of `DirectoryPlace`, because the given object may have more. */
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

/** Opens the page of an organisation in a directory. */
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
 * Opens the page of a person in a directory. Normally, pass the id of the person's identity in `named`. For a
 * person in the list of friend requests, pass the id in `applicant`. It is then the last parameter of the
 * URL.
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
