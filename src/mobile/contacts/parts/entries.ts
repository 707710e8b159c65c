import type { AddressBookCard, LocalUnitCard } from '@/common/contacts/cardStores'

/** Of an `AddressEntry`. */
export const ROW_HEIGHT = 64

/** What an `AddressEntry` shows of each. */
export const cardEntry = ({ name, cardPhoto, enterpriseName }: AddressBookCard) => ({
  kind: 'card' as const,
  name,
  pictureId: cardPhoto ?? undefined,
  note: enterpriseName && `(${enterpriseName})`,
})

export const unitEntry = ({ enterpriseName, pictureId, enterpriseCategoryName }: LocalUnitCard) => ({
  kind: 'unit' as const,
  name: enterpriseName,
  pictureId,
  note: enterpriseCategoryName,
})
