import type { LocalUnitCard } from '@/common/contacts/cardStores'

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

const twoDigits = (number: number) => String(number).padStart(2, '0')

/**
 * Formats a time in milliseconds, such as "2023-9-3 08:05", in the time zone of this phone. Returns an empty
 * text if the time is missing or invalid.
 */
export function visitTimeText(openTime: string | undefined): string {
  const time = new Date(Number(openTime))
  if (!openTime || Number.isNaN(time.getTime())) return ''
  const day = [time.getFullYear(), time.getMonth() + 1, time.getDate()].join('-')
  return `${day} ${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`
}
