// Loads the pinyin dictionary with it: fetch this file beside the list, never with a page.
import { initialOf } from '@/common/contacts/initialOf'
import type { Section } from '@/common/ui/indexed/IndexedList.vue'
import type { DirectoryFriend } from '../../api/contactFriendApi'
import { LETTERS, OTHERS } from './letters'

type FriendRow = DirectoryFriend & { id: string }

/** By the first letter of the name, in the answer's order. Names without one stand at the end. */
export function friendSections(friends: DirectoryFriend[]): Section<FriendRow>[] {
  const byLetter = new Map<string, FriendRow[]>(LETTERS.map((letter) => [letter, []]))
  for (const friend of friends) {
    const rows = byLetter.get(initialOf(friend.friendUserName ?? '')) ?? byLetter.get(OTHERS)
    rows?.push({ ...friend, id: friend.friendUserId })
  }
  return [...byLetter].flatMap(([letter, rows]) => (rows.length ? [{ letter, rows }] : []))
}
