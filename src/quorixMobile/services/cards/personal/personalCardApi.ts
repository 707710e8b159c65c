// The personal cards of the signed-in user, and those that others have shared.
import { address, withQuery } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest, registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import type { CardTemplate, PersonalCard, UnitCardRow } from './types'

const { get, post } = businessRequest
const CARD = '/personal/auth/personal/card'

/** Answers a card without a `personalCardId` when the unit offers none. */
export const getPersonalEnterpriseCardMeta = (enterpriseId: string) =>
  get<PersonalCard | null>(CARD + address`/getPersonalEnterpriseCardMeta/${enterpriseId}`)

export const getPersonalEnterpriseCardShowMeta = (personalCardId: string) =>
  get<PersonalCard | null>(CARD + address`/getPersonalEnterpriseCardShowMeta/${personalCardId}`)

export const queryMyEnterpriseCardDetailsList = () =>
  get<UnitCardRow[] | null>(`${CARD}/queryMyEnterpriseCardDetailsList`)

export const queryCardTemplateList = (paging: Paging) =>
  post<Page<CardTemplate> | null>(withQuery('/basic/auth/style/personal/card/queryTemplateList', paging))

/** Counts at once. Answers the card as its new template has it, or nothing when it could not be switched. */
export const switchPersonalCardStyle = (request: {
  cardStyleId: string
  enterpriseId?: string
  userId?: string
}) => post<PersonalCard | null>(`${CARD}/switchCardStyle`, request)

export interface CardSaveRequest extends Pick<
  PersonalCard,
  'enterpriseId' | 'personalCardId' | 'relationBusinessId' | 'relationCardStyleId' | 'relationMenuId'
> {
  businessData: FieldValues
  showData: FieldValues
}

/** Answers the saved card, or nothing when it was not saved. */
export const modifyPersonalCard = (request: CardSaveRequest) =>
  post<PersonalCard | null>(`${CARD}/modify`, request)

export const deletePersonalCards = (cardIdList: string[]) => post(`${CARD}/manual/delete`, { cardIdList })

export interface RegisteredUser {
  userId: string
  realName?: string
  /** A file id on the registry. */
  userPhoto?: string
  mobile?: string
}

/** Nothing when nobody has registered with this number. */
export const queryUserByMobile = (mobile: string) =>
  registryRequest.get<RegisteredUser | null>(address`/registry/unauth/registry/queryUserByMobile/${mobile}`)
