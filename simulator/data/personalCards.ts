// The templates for personal cards, and the cards that users have made with them.
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import type { CardTemplate } from '@/quorixMobile/services/cards/personal/types'
import type { StyleDefinition } from '@/quorixMobile/style-view/core/types'
import { card, column, grid, item, PAGE_RECORD } from '../styleGallery/design'
import { cardLooks } from '../world/sampleFiles/cardTemplates'
import { COMPANY, LARGE_COMPANY, SCHOOL, SECOND_COMPANY } from '../world/units'
import { inTurn } from './menus/sampleMenu'
import { fieldToShow, GREY } from './stylePages/customers/pieces'
import { padded } from './stylePages/feed/pieces'

export const cardMenuIds = ['menu-card-office', 'menu-card-life']

export const cardTemplates: CardTemplate[] = cardLooks.map((_, index) => ({
  cardStyleId: `card-style-${index + 1}`,
  cardStylePhoto: `card-template-${index + 1}`,
  relationMenuId: inTurn(cardMenuIds, index),
}))

const shown = (key: string, model: string, look: object) =>
  item('detail_text', key, { ...PAGE_RECORD, detailText: fieldToShow(model), ...look })

/** Returns the front of a card as a style page: the texts of the card over the picture of its template. */
export function cardFrontOf(cardStyleId: string): StyleDefinition {
  const index = Math.max(
    cardTemplates.findIndex((template) => template.cardStyleId === cardStyleId),
    0,
  )
  const fontColor = cardLooks[index]?.ink
  const words = [
    shown('name', 'userName', { fontColor, fontSize: 24, fontWeight: 600 }),
    shown('post', 'input_post', { fontColor, fontSize: 14, paddingTop: 4, paddingBottom: 18 }),
    shown('unit', 'input_unit', { fontColor, fontSize: 14, fontWeight: 500 }),
    shown('mobile', 'mobile', { fontColor, fontSize: 14, paddingTop: 6 }),
    shown('more', index % 2 ? 'textarea_about' : 'input_address', { fontColor, fontSize: 12, paddingTop: 6 }),
  ]
  const photo = item('icon', 'photo', { fontIcon: '3', iconWidth: 56, iconHeight: 56, borderRadius: 28 })
  const box = { backgroundImage: `card-back-${index + 1}` }
  const inside = { paddingTop: 22, paddingLeft: 20, paddingRight: 12, paddingBottom: 16 }
  return {
    list: [
      grid(
        'face',
        [column(words, { span: 18, ...inside }), column([photo], { span: 6, paddingTop: 26 })],
        box,
      ),
    ],
  }
}

const line = (key: string, labelName: string, model: string) =>
  shown(key, model, {
    ...padded(12, 14),
    showLabel: true,
    labelName,
    labelColor: GREY,
    fontSize: 14,
  })

/** Returns the content below the front of a card: one field that does not fit on the front. */
export const cardDetailsOf = (menuId?: string): StyleDefinition => ({
  list: [
    card('more', [
      menuId === 'menu-card-life'
        ? line('way', '联系方式：', 'radio_way')
        : line('mail', '邮箱：', 'input_mail'),
    ]),
  ],
})

export interface StoredPersonalCard {
  personalCardId: string
  userId: string
  enterpriseId: string
  cardStyleId: string
  values: FieldValues
  texts: FieldValues
  /** The file id of a picture. If set, the card shows this picture instead of a template of the unit. */
  customCardPhoto?: string
  /** If set, the definition of the card's front is broken JSON. */
  isBroken?: true
}

const made = (
  personalCardId: string,
  userId: string,
  enterpriseId: string,
  template: number,
  values: FieldValues,
  more?: Partial<StoredPersonalCard>,
): StoredPersonalCard => ({
  personalCardId,
  userId,
  enterpriseId,
  cardStyleId: `card-style-${template}`,
  values: { ...values, create_user: { userId, userName: values.userName } },
  texts: values,
  ...more,
})

/**
 * Words for the names of made-up companies. The user 吴昊 has a card in each of these companies. The companies
 * exist only for these cards.
 */
const TRADES = ['机械', '物流', '软件', '茶业', '建材', '传媒']
const PLACES = ['西溪', '之江', '良渚', '富春', '南屏']
const GENERATED = 29

export const generatedUnits = Array.from({ length: GENERATED }, (_, index) => ({
  enterpriseId: `card-unit-${index + 1}`,
  enterpriseName: `${PLACES[Math.floor(index / TRADES.length)]}${inTurn(TRADES, index)}有限公司`,
}))

const wangfang = { userName: '王芳', mobile: '13800000001' }
const liqiang = {
  userName: '李强',
  mobile: '13800000002',
  input_post: '客户经理',
  input_unit: '青禾科技有限公司',
}
const wuhao = { userName: '吴昊', mobile: '13800000008', input_post: '物流总监' }

/**
 * The owner of the card with broken JSON. This is a pupil and not one of the usual sample users, so that
 * developers do not open the broken card by chance.
 */
const UNREADABLE_CARD_OWNER = 'user-pupil-without-type'

export const personalCards: StoredPersonalCard[] = [
  made('card-wangfang', 'user-wangfang', COMPANY, 1, {
    ...wangfang,
    input_unit: '青禾科技有限公司',
    input_post: '销售总监',
    input_mail: 'wangfang@example.com',
    input_address: '杭州市滨江区江南大道 588 号',
  }),
  made('card-wangfang-trade', 'user-wangfang', SECOND_COMPANY, 4, {
    ...wangfang,
    input_unit: '远山贸易有限公司',
    input_post: '采购顾问',
    radio_way: '电话',
    textarea_about: '十年外贸采购经验',
  }),
  made('card-liqiang', 'user-liqiang', COMPANY, 3, {
    ...liqiang,
    input_mail: 'liqiang@example.com',
    input_address: '杭州市滨江区江南大道 588 号',
  }),
  made('card-picture', 'user-liqiang', COMPANY, 1, liqiang, { customCardPhoto: 'card-picture-workshop' }),
  made('card-wuhao', 'user-wuhao', LARGE_COMPANY, 5, {
    ...wuhao,
    input_unit: '华川物流集团有限公司',
    input_address: '成都市双流区航空港',
  }),
  made('card-broken', UNREADABLE_CARD_OWNER, SCHOOL, 3, { userName: '吴嘉诚' }, { isBroken: true }),
  ...generatedUnits.map(({ enterpriseId, enterpriseName }, index) =>
    made(`card-wuhao-${index + 1}`, 'user-wuhao', enterpriseId, (index % cardTemplates.length) + 1, {
      ...wuhao,
      input_unit: enterpriseName,
    }),
  ),
]
