import { othersCards, ownCards } from '@/common/contacts/cardStores'
import { isStored } from '../stored'
import type { EditedCard } from './cardFields'

/** A user has one own card, whose place the new one takes. */
const inPlace = (card: EditedCard, isOwn: boolean) => (cards: EditedCard[]) => {
  if (isOwn) return [card]
  const isKnown = cards.some(({ id }) => id === card.id)
  return isKnown ? cards.map((other) => (other.id === card.id ? card : other)) : [...cards, card]
}

/** False when this phone could not store the card, which the user has been told. */
export function storeCard(userId: string, card: EditedCard, isOwn: boolean): Promise<boolean> {
  const store = isOwn ? ownCards : othersCards
  const isThere = ({ id, openTime }: EditedCard) => id === card.id && openTime === card.openTime
  return isStored(
    () => store.edit(userId, inPlace(card, isOwn)),
    async () => (await store.read(userId)).some(isThere),
    '保存失败',
  )
}
