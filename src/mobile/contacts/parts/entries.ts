import type { AddressBookCard, LocalUnitCard } from '@/common/contacts/cardStores'

/** Of an `AddressEntry`. */
export const ROW_HEIGHT = 64

/** A contact of the phone may be no more than a number. */
export const nameOfCard = ({ name, phone }: AddressBookCard) => name || phone

/** What an `AddressEntry` shows of each. */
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
