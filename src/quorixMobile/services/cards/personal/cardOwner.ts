// Decides whether a personal card belongs to the user. The card's record names its creator.
import { isRecord } from '@/common/json'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { PersonalCard } from './types'

function creatorOf(card: PersonalCard): Record<string, unknown> {
  const creator = storedValues(card).create_user
  return isRecord(creator) ? creator : {}
}

/**
 * Returns the copy of somebody else's card that this user saves on the phone. The copy names the user as its creator,
 * because the native app shows the saved cards, too, and expects this. `savedFromUserId` is the real creator.
 */
export function copyToSave(card: PersonalCard, userId: string): PersonalCard {
  const creator = creatorOf(card)
  const businessData = JSON.stringify({ ...storedValues(card), create_user: { ...creator, userId } })
  const savedFromUserId = card.savedFromUserId ?? (typeof creator.userId === 'string' ? creator.userId : '')
  return { ...card, businessData, savedFromUserId }
}

/** Returns whether the card is the user's own, or a copy that the user has saved. Such a card can be shared. */
export const isOwnOrSavedCard = (card: PersonalCard, userId?: string) =>
  Boolean(userId) && creatorOf(card).userId === userId

/** Returns whether the card is the user's own. Only such a card can be edited. */
export const isOwnCard = (card: PersonalCard, userId?: string) =>
  isOwnOrSavedCard(card, userId) && card.savedFromUserId === undefined
