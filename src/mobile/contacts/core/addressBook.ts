import type { LocalUnitCard } from '@/common/contacts/cardStores'
import { moment } from '@/common/time/moment'

interface Flagged {
  openTime?: string
  like?: string
}

/**
 * Returns the entries that were opened or changed, the latest first. Entries without an `openTime` are left
 * out: they were never opened, or the user has removed them from the recent list.
 */
export function recentOnes<Card extends Flagged>(cards: Card[]): Card[] {
  const timeOf = ({ openTime = '' }: Card) => openTime
  return cards.filter(timeOf).sort((a, b) => (timeOf(b) > timeOf(a) ? 1 : timeOf(b) < timeOf(a) ? -1 : 0))
}

export const favouritesOf = <Card extends Flagged>(cards: Card[]): Card[] =>
  cards.filter(({ like }) => like === '1')

export const pinnedUnits = (units: LocalUnitCard[]): LocalUnitCard[] => units.filter(({ top }) => top === '1')

/**
 * Formats a time in milliseconds, such as "2023-9-3 08:05", in the time zone of this phone. Returns an empty
 * text if the time is missing or invalid.
 */
export function visitTimeText(openTime: string | undefined): string {
  const time = moment(Number(openTime))
  return openTime && time.isValid() ? time.format('YYYY-M-D HH:mm') : ''
}
