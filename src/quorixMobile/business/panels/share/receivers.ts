import { ORGAN, PERSON } from '@/common/types/people'
import type { PartyItem } from '@/quorixMobile/foundation/types/recordLog'

export type PartyType = PartyItem['partyType']

export { ORGAN, PERSON }
export const GROUP_CHAT = '3'

type Receivers = readonly PartyItem[] | null | undefined

export const receiversOf = (list: Receivers, kind: PartyType) =>
  (list ?? []).filter(({ partyType }) => partyType === kind)

export const namesOf = (list: Receivers, kind: PartyType) =>
  receiversOf(list, kind)
    .map(({ partyName }) => partyName)
    .join(',')

/** The picked ones take the place of all receivers of their kind, behind those of the other kinds. */
export const withPicked = (
  list: readonly PartyItem[],
  partyType: PartyType,
  picked: readonly { id: string; name: string }[],
): PartyItem[] => [
  ...list.filter((party) => party.partyType !== partyType),
  ...picked.map(({ id, name }) => ({ partyId: id, partyName: name, partyType })),
]
