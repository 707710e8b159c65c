import { localUnitCards, type LocalUnitCard } from '@/common/contacts/cardStores'
import { bindEnterpriseContacts } from '@/smallModules/api/contactsBindingApi'
import { dataOf } from '@/smallModules/read/useReading'

type CardFields = Required<Pick<LocalUnitCard, 'enterpriseId' | 'enterpriseName' | 'pictureId' | 'showId'>>

/**
 * Adds a unit to the user's address book, after the user has created or joined the unit. Always adds a new
 * entry, even if the address book already contains the unit.
 * `gateway` is the new unit's gateway. If omitted, the request goes to the gateway of the user's current
 * unit.
 */
export async function bindUnitAndAddCard(
  userId: string,
  fields: CardFields,
  gateway?: string,
): Promise<LocalUnitCard> {
  const { enterpriseId } = fields
  const identities = dataOf(await bindEnterpriseContacts({ enterpriseId, userId }, gateway))
  return localUnitCards.append(userId, { ...identities?.[0], ...fields })
}
