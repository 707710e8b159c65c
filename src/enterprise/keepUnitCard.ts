import { localUnitCards, type LocalUnitCard } from '@/common/contacts/cardStores'
import { bindEnterpriseContacts } from '@/smallModules/api/contactsBindingApi'
import { dataOf } from '@/smallModules/read/useReading'

type CardFields = Required<Pick<LocalUnitCard, 'enterpriseId' | 'enterpriseName' | 'pictureId' | 'showId'>>

/**
 * Binds the user's address book to a unit that they have just created or joined, and adds its card there, also beside
 * another card of the same unit. Without a `gateway`, that of the signed-in unit binds.
 */
export async function keepUnitCard(userId: string, fields: CardFields, gateway?: string) {
  const { enterpriseId } = fields
  const identities = dataOf(await bindEnterpriseContacts({ enterpriseId, userId }, gateway))
  return localUnitCards.append(userId, { ...identities?.[0], ...fields })
}
