import { toastUnsupported } from '@/common/ui/toast'
import { askShell, jumpToWebPage } from '@/shell/nativeHelper'
import type { AddressBookMenu } from '../../api/addressBookService'
import { openRecordList } from '../shared/mainPages'
import type { UnitListRow } from './unitRows'

const ORGAN_TREE = 'ADDRESS_BOOK_0001'
const FREQUENT_CONTACTS = 'ADDRESS_BOOK_0002'

type UnitPlace = Pick<UnitListRow, 'unit' | 'organ'>

/** The tree of the organisation, or of the whole unit. */
export const openUnitHome = ({ unit, organ }: UnitPlace) =>
  jumpToWebPage('/organmain', {
    enterpriseId: unit.enterpriseId,
    enterpriseName: unit.enterpriseName,
    businessDomainGateway: unit.businessDomainGateway,
    ...organ,
  })

export async function openMenu(place: UnitPlace, { id, menuId }: AddressBookMenu): Promise<void> {
  const { enterpriseId } = place.unit
  if (id === ORGAN_TREE) return openUnitHome(place)
  if (id === FREQUENT_CONTACTS) {
    // The contacts are those of the current unit.
    await askShell('innerChangeEnterprise', { enterpriseId })
    return jumpToWebPage('/contactManager')
  }
  return menuId ? openRecordList(menuId, enterpriseId) : toastUnsupported()
}
