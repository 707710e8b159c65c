import { recordIfThere } from '@/common/http/sendOrConfirmDone'
import { useLatest } from '@/common/use/useLatest'
import { useTypedSearch } from '@/common/use/useTypedSearch'
import { bindEnterpriseContacts, type UnitIdentityRecord } from '@/smallModules/api/contactsBindingApi'
import { queryRegistryCompanyByName, type RegistryUnitHit } from '@/smallModules/api/unitRegistryApi'
import { useUserAndDevice } from '@/smallModules/layout/useUserAndDevice'
import { dataOf } from '@/smallModules/read/useReading'

export const MOST_HITS = 5

/** A unit on the platform, with the identities that the user has in it. */
export interface UnitHit extends RegistryUnitHit {
  identities: UnitIdentityRecord[]
}

/** Searches the units that a card can be linked to. A new search starts when the user pauses typing. */
export function useSearchAndBindHits(firstText: string) {
  const { user } = useUserAndDevice()
  const latest = useLatest()

  /**
   * Returns the user's identities in a unit, or none if the unit refuses the request. A user without a unit
   * has no identities, and no gateway to send the request to.
   */
  async function identitiesIn(enterpriseId: string) {
    const { userId, businessGatewayUrl } = user.value
    if (!businessGatewayUrl) return []
    return (await recordIfThere(bindEnterpriseContacts({ enterpriseId, userId }))) ?? []
  }

  async function findAndBind(name: string) {
    const isLatest = latest.start()
    const units = dataOf(await queryRegistryCompanyByName(name, {})) ?? []
    const found: UnitHit[] = []
    // Sends the requests one after another, not at the same time. Reason: each request also changes data on
    // the server (it connects the user's address book to the unit).
    for (const unit of units.slice(0, MOST_HITS)) {
      if (!isLatest()) break
      found.push({ ...unit, identities: await identitiesIn(unit.enterpriseId) })
    }
    return found
  }

  const { text, found, state, failure, search } = useTypedSearch({
    find: findAndBind,
    keepsFound: true,
    pauseMs: 500,
  })
  /** Ignores a search without text, because it would connect the address book to any units. */
  const searchText = () => void (text.value.trim() && search())
  text.value = firstText
  searchText()

  return { text, hits: found, state, failure, search: searchText }
}
