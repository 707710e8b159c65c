import { shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useModuleStore } from '@/smallModules/store'
import {
  isAlreadyFriendRelationByIdentityId,
  whetherContactsHasExist,
  type PersonOfMenu,
} from '../../api/userIdentityApi'
import type { PersonKind, PersonQuery } from './personKinds'

/** A person, and how the user stands to them. */
export interface Acquaintance {
  person: PersonOfMenu
  identityId: string
  userId: string
  isFriend: boolean
  /** What the bar offers; nothing for the user's own card and for someone who has not registered. */
  offers: 'everything' | 'friendship' | 'nothing'
}

/** A failure when the registry did not say, "unasked" when nobody wants to know. */
export type Frequency = boolean | { failure: unknown } | 'unasked'

/** By the `btmType` of the page's address. */
const offersOf: Record<string, Acquaintance['offers'] | undefined> = {
  '': 'everything',
  1: 'everything',
  2: 'friendship',
}

/** Only a plain yes counts as one. */
const saysYes = async (question: Promise<{ data: unknown }>) => (await question).data === true

async function askFrequent(identityId: string): Promise<Frequency> {
  try {
    return await saysYes(whetherContactsHasExist(identityId))
  } catch (failure) {
    alreadyShown(failure)
    return { failure }
  }
}

export function usePerson(kind: PersonKind, query: PersonQuery) {
  const { identityId, btmType } = query
  const store = useModuleStore()
  /** Absent until the first answer, for which the card does not wait. */
  const isFrequent = shallowRef<Frequency>()
  const latest = useLatest()

  async function learnFrequency(isWanted: boolean) {
    const isLatest = latest.start()
    const answer = isWanted ? await askFrequent(identityId) : 'unasked'
    if (isLatest()) isFrequent.value = answer
  }

  function offersFor(person: PersonOfMenu, userId: string): Acquaintance['offers'] {
    const isSelf = userId !== '' && userId === store.userInfo?.userId
    if (isSelf || !kind.isRegistered(person)) return 'nothing'
    return offersOf[btmType] ?? 'nothing'
  }

  const acquaintance = useReading(async (): Promise<Acquaintance> => {
    const person = dataOf(await kind.read(query)) ?? {}
    // Some openers, such as the search in a unit, know only the identity.
    const userId = query.userId || person.userId || ''
    const offers = offersFor(person, userId)
    void learnFrequency(Boolean(identityId) && offers === 'everything')
    const asksFriend = identityId && kind.isRegistered(person)
    const isFriend = asksFriend ? await saysYes(isAlreadyFriendRelationByIdentityId(identityId)) : false
    return { person, identityId, userId, isFriend, offers }
  })
  return { acquaintance, isFrequent }
}
