import { othersCards, ownCards } from '@/common/contacts/cardStores'
import { isStored } from '../stored'
import type { EditedCard } from './cardFields'

/** A user has one own card, whose place the new one takes. */
const inPlace = (card: EditedCard, isOwn: boolean) => (cards: EditedCard[]) => {
  if (isOwn) return [card]
  const known = cards.find(({ id }) => id === card.id)
  // The address book marks its favourites meanwhile, and a received card still has its sender's mark.
  const stored = { ...card, like: known?.like }
  return known ? cards.map((other) => (other === known ? stored : other)) : [...cards, stored]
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
