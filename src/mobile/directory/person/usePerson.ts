import { alreadyShown } from '@/common/http/failure'
import { dataOf, useReading } from '@/shell/read/useReading'
import { useShellStore } from '@/shell/store'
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
  /** "unknown" when the registry did not say, and undefined when nobody asked. */
  isFrequent?: boolean | 'unknown'
}

/** By the `btmType` of the page's address. */
const offersOf: Record<string, Acquaintance['offers'] | undefined> = {
  '': 'everything',
  1: 'everything',
  2: 'friendship',
}

/** Only a plain yes counts as one. */
const saysYes = async (question: Promise<{ data: unknown }>) => (await question).data === true

async function askFrequent(identityId: string): Promise<boolean | 'unknown'> {
  try {
    return await saysYes(whetherContactsHasExist(identityId))
  } catch (failure) {
    alreadyShown(failure)
    return 'unknown'
  }
}

export function usePerson(kind: PersonKind, query: PersonQuery) {
  const { identityId, btmType } = query
  const store = useShellStore()

  function offersFor(person: PersonOfMenu, userId: string): Acquaintance['offers'] {
    const isSelf = userId !== '' && userId === store.userInfo?.userId
    if (isSelf || !kind.isRegistered(person)) return 'nothing'
    return offersOf[btmType] ?? 'nothing'
  }

  return useReading(async (): Promise<Acquaintance> => {
    const person = dataOf(await kind.read(query)) ?? {}
    // Some openers, such as the search in a unit, know only the identity.
    const userId = query.userId || person.userId || ''
    const offers = offersFor(person, userId)
    const [isFriend, isFrequent] = await Promise.all([
      identityId && kind.isRegistered(person)
        ? saysYes(isAlreadyFriendRelationByIdentityId(identityId))
        : false,
      identityId && offers === 'everything' ? askFrequent(identityId) : undefined,
    ])
    return { person, identityId, userId, isFriend, offers, isFrequent }
  })
}
