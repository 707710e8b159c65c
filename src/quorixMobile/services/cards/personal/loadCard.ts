// Loads a personal card together with the unit that is displayed with it.
import { logUnlessShown } from '@/common/http/failure'
import { trustGateways } from '@/common/http/trustedGateways'
import {
  queryCompanyByName,
  queryRegistryCompanyById,
} from '@/quorixMobile/foundation/api/enterpriseFollowApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { findCardOnPhone } from './cardHolder'
import { getPersonalEnterpriseCardShowMeta, queryUserByMobile } from './personalCardApi'
import type { CardUnit, LoadedCard, PersonalCard } from './types'

/**
 * Loads a unit from the registry. After that, requests to the unit's gateway contain the user's token. This
 * is safe, because the registry itself has named the gateway.
 */
export async function loadAndTrustUnit(enterpriseId: string): Promise<CardUnit> {
  const { data } = await queryRegistryCompanyById(enterpriseId)
  trustGateways(data?.domainGatewayUrl)
  return { enterpriseId, ...data, businessDomainGateway: data?.domainGatewayUrl }
}

/** Loads a card from the server. */
export async function loadServedCard(personalCardId: string): Promise<PersonalCard> {
  const { data } = await getPersonalEnterpriseCardShowMeta(personalCardId)
  if (!data?.personalCardId) throw new Error('The card does not exist.')
  return data
}

/** Loads a card that somebody has shared. */
export async function loadSharedCard(enterpriseId: string, personalCardId: string): Promise<LoadedCard> {
  const unit = await loadAndTrustUnit(enterpriseId)
  return { unit, card: await loadServedCard(personalCardId), isFromServer: true }
}

async function loadHeldCard(userId: string, personalCardId: string): Promise<PersonalCard> {
  const card = await findCardOnPhone(userId, personalCardId)
  if (!card) throw new Error('The card does not exist.')
  return card
}

/**
 * Returns the data of a response, or undefined if the request failed. The card can be displayed without this
 * data.
 */
const dataIfLoaded = <Data>(request: Promise<{ data: Data }>) =>
  request.then(({ data }) => data, logUnlessShown) as Promise<Data | undefined>

/**
 * Loads a card by its id. If `copySavedByUserId` is set, loads the copy that this user has saved on the
 * phone. Otherwise loads the card from the server.
 */
export async function loadCardById(personalCardId: string, copySavedByUserId?: string): Promise<LoadedCard> {
  const card = await (copySavedByUserId
    ? loadHeldCard(copySavedByUserId, personalCardId)
    : loadServedCard(personalCardId))
  const { cardUserMobile, cardCompanyName, cardUserName, enterpriseId } = card
  const isFromOtherUnit = enterpriseId && enterpriseId !== useAppStore().userInfo?.enterpriseId
  const [user, company, otherUnit] = await Promise.all([
    cardUserMobile && dataIfLoaded(queryUserByMobile(cardUserMobile)),
    cardUserMobile && cardCompanyName && dataIfLoaded(queryCompanyByName(cardCompanyName)),
    isFromOtherUnit && loadAndTrustUnit(enterpriseId).catch(logUnlessShown),
  ])
  const namedUnit = {
    enterpriseId: (company && company.enterpriseId) || '',
    enterpriseName: (company && company.enterpriseName) || '',
    businessDomainGateway: '',
  }
  // The records on a card of another unit, for example its products, are only on the server of that unit.
  const unit = otherUnit && otherUnit.businessDomainGateway ? otherUnit : namedUnit
  return {
    card: { ...card, userId: '', ...(user && { userId: user.userId, userName: cardUserName }) },
    unit: { ...unit, shareEnterpriseId: enterpriseId },
    isFromServer: !copySavedByUserId,
  }
}
