// The cards on the page of a customer, with the data sources and scripts that their buttons need.
import { ACCENT, GREY } from '../data/stylePages/customers/pieces'
import { namedFieldToShow } from '../data/stylePages/portals/pieces'
import { CARD, CARD_BOX, scriptLink, textButtonOptions } from './cardPieces'
import { card, item, PAGE_RECORD, recordsOptions, source } from './design'

/**
 * The label is the name plus a full-width colon, so `line('input_address', '地址')` is labelled
 * `地址：`. `more` is spread last, so it can add options or replace that label.
 */
const line = (model: string, name: string, more?: object) =>
  namedFieldToShow(model, name, { label: `${name}：`, ...more })

/**
 * Returns the text of a script. The menu and the route are written into the text now, while
 * `params.id` stays as code and is read when the script runs. The arguments land between single
 * quotes without escaping, so they must not contain quotes.
 */
const opens = (menuId: string, instantRoute: string) =>
  `this.callBack('toBusinessDetails', { linkType: '2', menuId: '${menuId}', instantRoute: '${instantRoute}', businessId: params.id })`

/**
 * `page` keeps the page, because the plain function passed to `then` has a `this` of its own. The
 * refresh waits for the request to succeed, and `visits` is the model of `visitCards`.
 */
const DELETE_VISIT = `var page = this
page.callSendRequest('deleteVisit', params, { success: '已删除', error: '删除失败，请重试' })
  .then(function () { page.refresh('visits') })`

const nameCard = card('nameBox', [
  item('dynamic_name_card', 'nameCard', {
    ...PAGE_RECORD,
    height: 84,
    marginLeft: 14,
    marginRight: 14,
    fieldA: { type: '3', staticField: 'site-office', imageWidth: 56, imageHeight: 56, marginRight: 12 },
    fieldB: namedFieldToShow('input_name', '客户名称', { fontSize: 17, fontWeight: 600 }),
    fieldC: namedFieldToShow('select_status', '跟进状态', {
      fontSize: 13,
      fontColor: GREY,
      marginTop: 4,
      seperator: ' · ',
    }),
    fieldD: namedFieldToShow('radio_level', '客户级别'),
    fieldE: namedFieldToShow('identity_id', '负责人'),
  }),
])

const facts = item('dynamic_list', 'facts', {
  ...PAGE_RECORD,
  ...CARD,
  ...textButtonOptions('详情', scriptLink('openCustomer', 'id')),
  blockShow: true,
  block: { backgroundColor: ACCENT },
  titleContent: { type: '3', staticField: '联系方式' },
  dynamicDataList: [
    line('input_phone', '电话', { advFun: 'phone', fontColor: ACCENT }),
    line('input_address', '地址'),
  ],
})

export const customerHead = [nameCard, facts]

/**
 * Asks for 5 records. A `title` written here replaces the whole one from `CARD`, so its font
 * options are spread in again next to `titleName`.
 */
export const visitCards = item('dynamic_child_card', 'visits', {
  ...recordsOptions('menu-visit', 'visit', 5),
  ...CARD,
  businessType: '2',
  marginBottom: CARD_BOX.marginTop,
  title: { ...CARD.title, titleName: '拜访记录' },
  editBtnShow: true,
  editBtn: { link: scriptLink('openVisit', 'id') },
  deleteBtnShow: true,
  deleteBtn: { link: scriptLink('deleteVisit', 'id') },
  dynamicDataList: [
    line('input_subject', '主题', { optionName: 'subject' }),
    line('textarea_result', '结果', { optionName: 'result' }),
  ],
})

/**
 * `auto: false` keeps the request from being sent when the page opens. The id goes at the end of
 * the path and is encoded, so `a/b` gives `…/deleteByLogic/a%2Fb`. `Object.assign` fills a new
 * object, which leaves the `config` it was given unchanged.
 */
export const cardSources = [
  source('deleteVisit', '/erp/visit/auth/business/deleteByLogic/', {
    method: 'DELETE',
    auto: false,
    requestFunc:
      'return Object.assign({}, config, { url: config.url + encodeURIComponent(config.params.id) })',
  }),
]

/**
 * Each key must equal the one that a button passes to `scriptLink`. `deleteVisit` is also the key
 * of the data source in `cardSources`, so a page with these cards needs both lists.
 */
export const cardScripts = [
  { key: 'openCustomer', func: opens('menu-customer', 'customer') },
  { key: 'openVisit', func: opens('menu-visit', 'visit') },
  { key: 'deleteVisit', func: DELETE_VISIT },
]
