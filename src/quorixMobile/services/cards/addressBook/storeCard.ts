import { othersCards, ownCards } from '@/common/contacts/cardStores'
import { withoutUnset } from '@/common/json'
import { asText } from '@/common/text/asText'
import { isStored } from '../stored'
import { isMyCard, type EditedCard } from './cardFields'
import { receivedCard } from './cardQuery'

const storeOf = (isOwn: boolean) => (isOwn ? ownCards : othersCards)

/** What every store gives a card anew, and the holder's space, which an editor may have found since. */
const MARKS = ['id', 'openTime', 'create_userId', 'like', 'homePageName', 'personalEnterpriseId']

const contentOf = (card: EditedCard) =>
  JSON.stringify(
    Object.entries(withoutUnset(receivedCard(card)))
      .filter(([field]) => !MARKS.includes(field))
      .sort(),
  )

async function findIn(isOwn: boolean, userId: string, card: EditedCard) {
  const store = storeOf(isOwn)
  const cards: EditedCard[] = await store.read(userId)
  const isSame = ({ id, create_userId }: EditedCard) =>
    card.id &&
    // Some phones hold it as a number.
    asText(id) === card.id &&
    (create_userId === card.create_userId || (isMyCard({ create_userId }, userId) && isMyCard(card, userId)))
  const found = cards.find(isSame) ?? cards.find((other) => contentOf(other) === contentOf(card))
  const stored: EditedCard | undefined = found && (await store.find(userId, found))
  return stored && { stored, isOwn }
}

/**
 * The card as this phone holds it, if it does: under its `id` from the same user, or with the same content, as one that
 * was received twice. A restored card still names the user who made the backup.
 */
export const findStored = async (userId: string, card: EditedCard, isOwn: boolean) =>
  (await findIn(isOwn, userId, card)) ?? (await findIn(!isOwn, userId, card).catch(() => undefined))

/** It takes the place of the card with its `id`, and of no other. */
const inPlace = (card: EditedCard) => (cards: EditedCard[]) => {
  const known = cards.find(({ id }) => asText(id) === card.id)
  // The address book marks its favourites meanwhile, and a received card still has its sender's mark.
  const stored = { ...card, like: known?.like }
  return known ? cards.map((other) => (other === known ? stored : other)) : [...cards, stored]
}

/** False when this phone could not store the card, which the user has been told. With `isOnlyOne` it replaces all others. */
export function storeCard(
  userId: string,
  card: EditedCard,
  isOwn: boolean,
  isOnlyOne = false,
): Promise<boolean> {
  const store = storeOf(isOwn)
  const isThere = ({ id, openTime }: EditedCard) => id === card.id && openTime === card.openTime
  return isStored(
    () => store.edit(userId, isOnlyOne ? () => [card] : inPlace(card)),
    async () => (await store.read(userId)).some(isThere),
    '保存失败',
  )
}
