import { localUnitCards, type LocalUnitCard } from '@/common/contacts/cardStores'
import { wasAccepted } from '@/shell/answers'
import { bindEnterpriseContacts } from '@/shell/api/contactsBindingApi'
import { ensureGateway } from '@/shell/ensureGateway'
import { dataOf } from '@/shell/read/useReading'
import { storeToken } from '@/shell/tokenStore'
import { initialEnterprise, type RegisteredEnterprise } from '../../api/creationApi'

/** Has the unit's own gateway prepare it. False when that refuses, and has said why. */
export async function prepareUnit({ enterpriseId, domainGatewayUrl = '', token }: RegisteredEnterprise) {
  await ensureGateway(domainGatewayUrl, enterpriseId)
  // From now on the page works as a member of the new unit.
  if (token) storeToken(token)
  return wasAccepted(await initialEnterprise(domainGatewayUrl))
}

/** Puts the unit into the user's address book. */
export async function addToContacts(unit: RegisteredEnterprise, userId = '') {
  const { enterpriseId, enterpriseName, enterpriseLogo, domainGatewayUrl } = unit
  const identities = dataOf(await bindEnterpriseContacts({ enterpriseId, userId }, domainGatewayUrl))
  if (!identities) throw new Error('The binding named no identities.')
  const card: LocalUnitCard = {
    ...identities[0],
    enterpriseName,
    enterpriseId,
    pictureId: enterpriseLogo,
    showId: enterpriseId,
  }
  // A card that cannot be stored must not keep the user out of their unit.
  await localUnitCards.append(userId, card).catch(console.error)
}
