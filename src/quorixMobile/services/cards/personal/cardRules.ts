// Whose a card is, and what its style pages are given.
import { isRecord } from '@/common/json'
import { settings } from '@/common/settings'
import { servedStyle, storedStyle } from '@/quorixMobile/designers-code/servedStyle'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { CardUnit, PersonalCard, UnitCardRow } from './types'

export const isUnitCard = (card: PersonalCard) => card.cardDataSourceType === '1'

function creatorOf(card: PersonalCard): Record<string, unknown> {
  const creator = storedValues(card).create_user
  return isRecord(creator) ? creator : {}
}

/** Without a creator it is somebody else's. */
export const isOwnCard = (card: PersonalCard, userId?: string) =>
  Boolean(userId) && creatorOf(card).userId === userId

/** Also the user's own, but not one that was saved from somebody else. */
export const mayEditCard = (card: PersonalCard, userId?: string) =>
  isOwnCard(card, userId) && card.savedFromUserId === undefined

/** The card as the phone of `userId` keeps it. */
export function savedCopy(card: PersonalCard, userId: string): PersonalCard {
  const creator = creatorOf(card)
  const businessData = JSON.stringify({ ...storedValues(card), create_user: { ...creator, userId } })
  const savedFromUserId = card.savedFromUserId ?? (typeof creator.userId === 'string' ? creator.userId : '')
  return { ...card, businessData, savedFromUserId }
}

/** What the server has served runs its scripts; the same text out of the phone's storage is only drawn. */
export function styleOf(text: string | undefined, isServed: boolean): object | undefined {
  if (!isServed) return storedStyle(text)
  try {
    return servedStyle(text)
  } catch {
    // One broken face must not take the page or the list with it.
    return undefined
  }
}

type Shown = PersonalCard | UnitCardRow

export const recordOf = ({ relationBusinessId, businessData, showData }: Shown) => ({
  id: relationBusinessId,
  businessData,
  showData,
})

/** For a face in a list. */
export const faceParams = (card: Shown, { enterpriseId, businessDomainGateway }: CardUnit) => ({
  businessId: card.relationBusinessId,
  personalCardId: card.personalCardId,
  enterpriseId,
  businessUrl: businessDomainGateway,
  userPhoto: card.userPhoto,
  userId: card.userId,
})

/** For a card on a page of its own. */
export const cardParams = (card: PersonalCard, unit: CardUnit) => ({
  ...faceParams(card, unit),
  styleType: '2',
  pageType: '6',
  registryUrl: settings.registryUrl,
  showEnterprise: unit.enterpriseId !== '',
})
