// Pages on which units present themselves: their card and their customer service. They have no title bar,
// because the app displays its own above them.
import type { CustomServiceGroup } from '@/quorixMobile/foundation/api/customServiceApi'
import { card, item } from '../../styleGallery/design'
import { heading, GREY, shortcuts, systemLink, text } from './customers/pieces'
import { carousel, news } from './portals/company'
import type { StylePageSeed } from './stylePages'

const INSET = { paddingTop: 6, paddingLeft: 14, paddingRight: 14, paddingBottom: 14 }
const paragraph = (model: string, words: string) => text(model, words, { ...INSET, fontColor: GREY })

const contact = shortcuts('contact', [
  ['在线咨询', 'chat-o', systemLink('OnlineService')],
  ['拨打电话', 'phone-o', systemLink('PhoneService')],
  ['企业客服', 'service-o', systemLink('CustomService')],
])

const companyCard = {
  list: [
    card('head', [item('enterprise_title', 'unit')]),
    carousel,
    card('about', [
      heading('aboutTitle', '关于我们'),
      paragraph(
        'aboutText',
        '青禾科技为制造和商贸企业提供移动办公与客户管理服务，团队三百人，服务网点覆盖二十六个城市。',
      ),
    ]),
    contact,
    news,
  ],
}

const schoolCard = {
  list: [
    card('head', [item('enterprise_title', 'unit')]),
    card('about', [
      heading('aboutTitle', '学校简介'),
      paragraph('aboutText', '明德中学创办于 1956 年，现有 36 个教学班，以科技教育和合唱团闻名。'),
    ]),
    contact,
  ],
}

/**
 * Creates the page for a unit's customer service. It shows the texts that the unit's administrators have
 * entered.
 */
export const servicePage = ({ customName, welcomeMessage, customTime }: CustomServiceGroup) => ({
  list: [
    card('about', [
      heading('name', customName || '企业客服'),
      ...(welcomeMessage ? [paragraph('welcome', welcomeMessage)] : []),
      ...(customTime ? [paragraph('hours', `在线时间：${customTime}`)] : []),
    ]),
    shortcuts('ways', [
      ['在线客服', 'chat-o', systemLink('OnlineService')],
      ['电话客服', 'phone-o', systemLink('PhoneService')],
    ]),
  ],
})

export default [
  { styleId: 'style-unit-card-company', styleName: '企业名片', definition: companyCard },
  { styleId: 'style-unit-card-school', styleName: '企业名片', definition: schoolCard },
] satisfies StylePageSeed[]
