// Personal cards and their templates. Clients send these requests to the gateway of the user's own unit. This
// gateway returns the user's cards for all units.
import type { CardSaveRequest } from '@/quorixMobile/services/cards/personal/personalCardApi'
import type { CardTemplate, PersonalCard, UnitCardRow } from '@/quorixMobile/services/cards/personal/types'
import {
  cardTemplates,
  cardFrontOf,
  generatedUnits,
  personalCards,
  cardDetailsOf,
  type StoredPersonalCard,
} from '../../data/personalCards'
import { personalUnits } from '../../data/unitProfiles'
import { newId } from '../../world/db'
import { findUser, identitiesOfUser } from '../../world/roster'
import { findUnit } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { defineService, ok, pageOf, errorResponse, type Db } from '../service'

const CARD = '/personal/auth/personal/card'

const cardsOf = (db: Db) => db(personalCards)
const templateOf = (id: string): CardTemplate | undefined =>
  cardTemplates.find(({ cardStyleId }) => cardStyleId === id)

/** Returns the unit of a card. Cards can also belong to units that exist only in the registry. */
function unitNamed(db: Db, enterpriseId: string, userId: string) {
  const unit = findUnit(db.everywhere, enterpriseId)
  const known = [db(personalUnits)[userId], ...generatedUnits]
  return unit ?? known.find((one) => one?.enterpriseId === enterpriseId)
}

function cardResponse(db: Db, card: StoredPersonalCard, port: string): PersonalCard {
  const { personalCardId, userId, enterpriseId, cardStyleId, values, texts, customCardPhoto } = card
  const owner = findUser(db.everywhere, userId)
  const photo = identitiesOfUser(db.everywhere, userId)[0]?.photo
  return {
    personalCardId,
    userId,
    userName: owner?.realName,
    userPhoto: photo,
    enterpriseId,
    cardDataSourceType: customCardPhoto ? '2' : '1',
    relationBusinessId: `business-${personalCardId}`,
    relationMenuId: templateOf(cardStyleId)?.relationMenuId,
    relationCardStyleId: cardStyleId,
    relationCardStyleJson: card.isBroken ? '{"list":[' : JSON.stringify(cardFrontOf(cardStyleId)),
    relationBusinessStyleJson: customCardPhoto
      ? ''
      : JSON.stringify(cardDetailsOf(templateOf(cardStyleId)?.relationMenuId)),
    businessData: JSON.stringify(values),
    showData: JSON.stringify(texts),
    customCardPhoto:
      customCardPhoto && `${gatewayUrl('registry', port)}/storage/unauth/downloadImage/${customCardPhoto}`,
    cardUserName: String(texts.userName),
    cardUserMobile: String(texts.mobile),
    cardCompanyName: unitNamed(db, enterpriseId, userId)?.enterpriseName,
  }
}

/**
 * Returns the user's card in a unit. Creates the card if the user has none in this unit. Cards that only show
 * a picture are ignored.
 */
function cardIn(db: Db, userId: string, enterpriseId: string) {
  const cards = cardsOf(db)
  const isUnitCard = (card: StoredPersonalCard) => !card.customCardPhoto
  const found = cards.find(
    (card) => card.userId === userId && card.enterpriseId === enterpriseId && isUnitCard(card),
  )
  const user = findUser(db.everywhere, userId)
  if (found || !user) return found
  const texts = { userName: user.realName, mobile: user.mobile }
  const values = { ...texts, create_user: { userId, userName: user.realName } }
  const card = { personalCardId: newId(db, 'card'), userId, enterpriseId, cardStyleId: 'card-style-1' }
  cards.push({ ...card, values, texts })
  return cards[cards.length - 1]
}

function rowsOf(db: Db, userId: string, port: string): UnitCardRow[] {
  const ownIds = identitiesOfUser(db.everywhere, userId).map(({ enterpriseId }) => enterpriseId)
  const units = [...new Set(ownIds)].flatMap((id) => findUnit(db.everywhere, id) ?? [])
  const registered = userId === 'user-wuhao' ? generatedUnits : [db(personalUnits)[userId] ?? []].flat()

  const rowOf = (enterpriseId: string, enterpriseName: string, businessDomainGateway?: string) => {
    const card = cardsOf(db).find((one) => one.userId === userId && one.enterpriseId === enterpriseId)
    return { ...(card && cardResponse(db, card, port)), enterpriseId, enterpriseName, businessDomainGateway }
  }
  return [
    ...units.map((unit) => rowOf(unit.enterpriseId, unit.enterpriseName, gatewayUrl(unit.gateway, port))),
    ...registered.map((unit) => rowOf(unit.enterpriseId, unit.enterpriseName)),
  ]
}

export default defineService(
  'units',
  (app, db) => {
    app.get(`${CARD}/queryMyEnterpriseCardDetailsList`, (c) => ok(rowsOf(db, c.var.user.userId, c.var.port)))

    app.get(`${CARD}/getPersonalEnterpriseCardMeta/:enterpriseId`, (c) => {
      const card = cardIn(db, c.var.user.userId, c.req.param('enterpriseId'))
      return ok(card && cardResponse(db, card, c.var.port))
    })

    app.get(`${CARD}/getPersonalEnterpriseCardShowMeta/:id`, (c) => {
      const card = cardsOf(db).find(({ personalCardId }) => personalCardId === c.req.param('id'))
      return card ? ok(cardResponse(db, card, c.var.port)) : errorResponse(400, '名片不存在')
    })

    app.post('/basic/auth/style/personal/card/queryTemplateList', (c) => ok(pageOf(c, cardTemplates)))

    app.post(`${CARD}/switchCardStyle`, async (c) => {
      const { cardStyleId, enterpriseId } = await c.req.json<Record<string, string>>()
      const card = cardIn(db, c.var.user.userId, enterpriseId ?? '')
      if (!card || !cardStyleId || !templateOf(cardStyleId)) return ok()
      card.cardStyleId = cardStyleId
      return ok(cardResponse(db, card, c.var.port))
    })

    app.post(`${CARD}/modify`, async (c) => {
      const request = await c.req.json<CardSaveRequest>()
      const card = cardsOf(db).find(({ personalCardId }) => personalCardId === request.personalCardId)
      if (!card || card.userId !== c.var.user.userId) return errorResponse(400, '只能修改自己的名片')
      const { businessData: values, showData: texts, enterpriseId = '', relationCardStyleId = '' } = request
      Object.assign(card, { values, texts, enterpriseId, cardStyleId: relationCardStyleId })
      return ok(cardResponse(db, card, c.var.port))
    })

    app.post(`${CARD}/manual/delete`, async (c) => {
      const { cardIdList } = await c.req.json<{ cardIdList: string[] }>()
      const isDeleted = ({ personalCardId, userId }: StoredPersonalCard) =>
        cardIdList.includes(personalCardId) && userId === c.var.user.userId
      const left = cardsOf(db).filter((card) => !isDeleted(card))
      cardsOf(db).splice(0, Infinity, ...left)
      return ok()
    })
  },
  { isOpenToNonMembers: true },
)
