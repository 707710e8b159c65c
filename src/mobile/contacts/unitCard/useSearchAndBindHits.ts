import { ref, shallowRef, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { recordIfThere } from '@/common/http/sendOrConfirmDone'
import { useLatest } from '@/common/use/useLatest'
import { useTypingPause } from '@/common/use/useTypingPause'
import { bindEnterpriseContacts, type UnitIdentityRecord } from '@/smallModules/api/contactsBindingApi'
import { queryRegistryCompanyByName, type RegistryUnitHit } from '@/smallModules/api/unitRegistryApi'
import { useUserAndDevice } from '@/smallModules/layout/useUserAndDevice'
import { dataOf } from '@/smallModules/read/useReading'

const PAUSE_MS = 500
export const MOST_HITS = 5

/** A unit on the platform, with the identities that the user has in it. */
export interface UnitHit extends RegistryUnitHit {
  identities: UnitIdentityRecord[]
}

/** Searches the units that a card can be linked to. A new search starts when the user pauses typing. */
export function useSearchAndBindHits(firstText: string) {
  const { user } = useUserAndDevice()
  const text = ref(firstText)
  /** Undefined until a search has succeeded. */
  const hits = shallowRef<UnitHit[]>()
  const state = ref<'idle' | 'loading' | 'failed'>('idle')
  const failure = shallowRef<unknown>()
  const latest = useLatest()
  const pause = useTypingPause(search, { pauseMs: PAUSE_MS })

  /**
   * Returns the user's identities in a unit, or none if the unit refuses the request. A user without a unit
   * has no identities, and no gateway to send the request to.
   */
  async function identitiesIn(enterpriseId: string) {
    const { userId, businessGatewayUrl } = user.value
    if (!businessGatewayUrl) return []
    return (await recordIfThere(bindEnterpriseContacts({ enterpriseId, userId }))) ?? []
  }

  async function look(name: string, isLatest: () => boolean) {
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

  async function search() {
    pause.stop()
    const name = text.value.trim()
    if (!name) return
    const isLatest = latest.start()
    state.value = 'loading'
    try {
      const found = await look(name, isLatest)
      if (!isLatest()) return
      hits.value = found
      state.value = 'idle'
    } catch (error) {
      logUnlessShown(error)
      if (!isLatest()) return
      failure.value = error
      state.value = 'failed'
    }
  }

  watch(text, pause.start)
  void search()

  return { text, hits, state, failure, search }
}
