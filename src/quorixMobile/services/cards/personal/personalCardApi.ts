// The requests for the personal cards of the signed-in user, and for cards that others have shared.
import { address, withQuery } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest, registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import type { CardTemplate, PersonalCard, UnitCardRow } from './types'

const { get, load, change } = businessRequest
const CARD = '/personal/auth/personal/card'

/**
 * Returns the user's card in this unit. If the unit offers no cards, the returned card has no
 * `personalCardId`.
 */
export const getPersonalEnterpriseCardMeta = (enterpriseId: string) =>
  get<PersonalCard | null>(CARD + address`/getPersonalEnterpriseCardMeta/${enterpriseId}`)

/** Returns the card with this id. It may be another user's card. */
export const getPersonalEnterpriseCardShowMeta = (personalCardId: string) =>
  get<PersonalCard | null>(CARD + address`/getPersonalEnterpriseCardShowMeta/${personalCardId}`)

/**
 * Returns all units of the user, each with the user's card. If the user has no card in a unit,
 * `personalCardId` is empty.
 */
export const queryMyEnterpriseCardDetailsList = () =>
  get<UnitCardRow[] | null>(`${CARD}/queryMyEnterpriseCardDetailsList`)

export const queryCardTemplateList = (paging: Paging) =>
  load<Page<CardTemplate> | null>(withQuery('/basic/auth/style/personal/card/queryTemplateList', paging))

/**
 * Gives the card another template. The server stores this immediately, without a save. Returns the card with
 * its new template, or null if the template could not be changed.
 */
export const switchPersonalCardStyle = (request: {
  cardStyleId: string
  enterpriseId?: string
  userId?: string
}) => change<PersonalCard | null>(`${CARD}/switchCardStyle`, request, { again: 'same' })

export interface CardSaveRequest extends Pick<
  PersonalCard,
  'enterpriseId' | 'personalCardId' | 'relationBusinessId' | 'relationCardStyleId' | 'relationMenuId'
> {
  businessData: FieldValues
  showData: FieldValues
}

/** Saves the card. Returns the saved card, or null if it was not saved. */
export const modifyPersonalCard = (request: CardSaveRequest) =>
  change<PersonalCard | null>(`${CARD}/modify`, request, { again: 'same' })

export const deletePersonalCards = (cardIdList: string[]) =>
  change(`${CARD}/manual/delete`, { cardIdList }, { again: 'refused' })

export interface RegisteredUser {
  userId: string
  realName?: string
  /** The file id of the photo, which is stored on the registry. */
  userPhoto?: string
}

/** Returns null if nobody has registered with this number. */
export const queryUserByMobile = (mobile: string) =>
  registryRequest.get<RegisteredUser | null>(address`/registry/unauth/registry/queryUserByMobile/${mobile}`)
