import { othersCards, ownCards } from '@/common/contacts/cardStores'
import { isStored } from '../stored'
import type { EditedCard } from './cardFields'

const storeOf = (isOwn: boolean) => (isOwn ? ownCards : othersCards)

/** The card of this `id` as this phone holds it, if it does. */
export const findStored = (userId: string, id: string, isOwn: boolean): Promise<EditedCard | undefined> =>
  storeOf(isOwn).find(userId, id)

/** It takes the place of the card with its `id`, and of no other. */
const inPlace = (card: EditedCard) => (cards: EditedCard[]) => {
  const known = cards.find(({ id }) => id === card.id)
  // The address book marks its favourites meanwhile, and a received card still has its sender's mark.
  const stored = { ...card, like: known?.like }
  return known ? cards.map((other) => (other === known ? stored : other)) : [...cards, stored]
}

/** False when this phone could not store the card, which the user has been told. */
export function storeCard(userId: string, card: EditedCard, isOwn: boolean): Promise<boolean> {
  const store = storeOf(isOwn)
  const isThere = ({ id, openTime }: EditedCard) => id === card.id && openTime === card.openTime
  return isStored(
    () => store.edit(userId, inPlace(card)),
    async () => (await store.read(userId)).some(isThere),
    '保存失败',
  )
}
