import type { AddressBookCard, LocalUnitCard } from '@/common/contacts/cardStores'

/** The height of an `AddressEntry` in pixels. The lists need it to render only the rows near the screen. */
export const ROW_HEIGHT = 64

/**
 * Returns the name on a card. A contact that was imported from the phone may have no name, and then its
 * number is returned.
 */
export const nameOfCard = ({ name, phone }: AddressBookCard): string | undefined => name || phone

/** Returns the props of the `AddressEntry` that shows this card. For units, use `unitEntry`. */
export const cardEntry = (card: AddressBookCard) => ({
  kind: 'card' as const,
  name: nameOfCard(card),
  pictureId: card.cardPhoto ?? undefined,
  note: card.enterpriseName && `(${card.enterpriseName})`,
})

export const unitEntry = ({ enterpriseName, pictureId, enterpriseCategoryName }: LocalUnitCard) => ({
  kind: 'unit' as const,
  name: enterpriseName,
  pictureId,
  note: enterpriseCategoryName,
})
