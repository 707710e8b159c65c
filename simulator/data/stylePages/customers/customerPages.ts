// Pages about customers: a list, the page of one customer, and the customer service. They show how a style
// page can use popups, the buttons of a record, and sharing.
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import { card, pagedRecordsOptions, recordsOptions, tab, tabs } from '../../../styleGallery/design'
import { markButton } from '../../menus/customers'
import { button } from '../../menus/sampleButtons'
import type { StylePageSeed } from '../stylePages'
import {
  appLink,
  customerRows,
  customerSummary,
  GREY,
  heading,
  IN_POPUP,
  pageLink,
  recordRows,
  rowNoteField,
  rowTagField,
  rowTitleField,
  shortcuts,
  systemLink,
  text,
  titledPage,
} from './pieces'

/**
 * Shared by the three tabs of the customer centre and by the sales home page. Variants spread it
 * into a new object and leave this one unchanged.
 */
const latest = recordsOptions('menu-customer', 'customer', 8)
/**
 * Replaces the `detailsLinkType` '2' that `recordRows` sets, so that a row leads to the page
 * `style-customer`. This works because `customerRows` and `recordRows` both spread the caller's
 * options last.
 */
const asStylePage = { detailsLinkType: '1', detailsLink: [{ componentId: 'style-customer' }] }

/**
 * The quick entry below overrides `unitLinkType` with '5' and names a style page, so the spread
 * has to come first there.
 */
const addCustomer = { componentType: '2', componentId: 'menu-customer', unitLinkType: '2' }

/**
 * The home page and the sales home page show this card too, and neither has the `pressIcon`
 * script. That is fine as long as no entry has a link of type '5', because `shortcuts` then gives
 * the caption the same link as its icon. Four entries give columns of span 24 / 4 = 6.
 */
export const customerShortcuts = shortcuts('shortcuts', [
  ['新增客户', 'add-o', appLink({ ...addCustomer, refreshFlag: '1', refreshModel: 'latest' })],
  ['快速登记', 'edit', appLink({ ...addCustomer, unitLinkType: '5', styleId: 'style-customer-list' })],
  ['客户服务', 'service-o', pageLink('style-service', IN_POPUP)],
  ['单位主页', 'wap-home-o', systemLink('EnterpriseCard')],
])

/**
 * The three tabs list the same records and differ only in how a row opens: with the default link,
 * as a style page, or as a style page in a popup. Each list needs its own model name.
 */
const centre = titledPage(
  '客户中心',
  [
    customerShortcuts,
    card(
      'lists',
      [
        tabs('ways', [
          tab('最近客户', [customerRows('latest', latest)]),
          tab('客户名片', [customerRows('cards', { ...latest, ...asStylePage })]),
          tab('快速查看', [
            customerRows('glances', { ...latest, ...asStylePage, detailsJumpType: IN_POPUP }),
          ]),
        ]),
      ],
      { paddingTop: 6, paddingBottom: 6 },
    ),
  ],
  { webTitle: '青禾科技客户中心', webDesc: '最近的客户与跟进情况' },
)

/**
 * Type '5' makes `shortcuts` give the caption a script that presses the icon, so the page must
 * come from `titledPage`, which adds that script. `businessType` is set last and replaces any
 * value in the button.
 */
const onRecord = (pressed: BusinessButton) => ({
  type: '5',
  applicationList: [{ ...pressed, businessType: '2' }],
})

/**
 * The forms share the button code '1099', and only `componentName` tells them apart.
 */
const opens = (name: string, componentName: string) =>
  onRecord(button('1099', name, { buttonType: '1', settings: { componentName } }))

/**
 * Stored as a JSON string in `buttonArgs`, so it can hold only plain data; `JSON.stringify` would
 * drop a function.
 */
const markSettings = {
  level: 'important',
  tipMessage: '设为重点后，主管也会看到这位客户。',
  loadingMessage: '正在设置...',
  successMessage: '已设为重点',
  refreshList: true,
}

/**
 * `titledPage` puts the two event scripts after its own, so `back` and `pressIcon` remain
 * available. Both scripts refresh the list by its model name, so `visitList` must be the same in
 * `recordRows` and in `func`. The list also overrides how details open, since its options replace
 * the defaults.
 */
const customer = titledPage(
  '客户名片',
  [
    customerSummary,
    shortcuts('buttons', [
      ['编辑', 'edit', onRecord(button('1002', '编辑'))],
      ['设为重点', 'star-o', onRecord({ ...markButton, buttonArgs: JSON.stringify(markSettings) })],
      ['添加拜访', 'notes-o', onRecord(button('2001', '添加拜访', { settings: { menuId: 'menu-visit' } }))],
      ['沟通', 'chat-o', onRecord(button('1008', '沟通'))],
    ]),
    shortcuts('forms', [
      ['转给同事', 'friends-o', opens('转给同事', 'ShareForm')],
      ['发布动态', 'bullhorn-o', opens('发布动态', 'PublishForm')],
      ['设置提醒', 'clock-o', opens('设置提醒', 'RemindForm')],
    ]),
    card('visits', [
      heading('visitsTitle', '拜访记录'),
      recordRows('visitList', {
        ...recordsOptions('menu-visit', 'visit', 10),
        businessType: '2',
        detailsJumpType: IN_POPUP,
        fieldB: rowTitleField('input_subject'),
        fieldC: rowTagField('radio_way'),
        fieldD: rowNoteField('create_date'),
      }),
    ]),
  ],
  { eventScript: ['afterAdd', 'editAfter'].map((key) => ({ key, func: "this.refresh('visitList')" })) },
)

/**
 * Both links have type '1', so icon and caption each carry the link themselves. Two entries give
 * columns of span 12.
 */
const service = titledPage('客户服务', [
  card('about', [
    heading('aboutTitle', '我们随时为您解答'),
    text('hours', '工作日 9:00 至 18:00 由专人接待，其余时间请在线留言，我们会在下一个工作日上午回复。', {
      fontColor: GREY,
      paddingTop: 4,
      paddingLeft: 14,
      paddingRight: 14,
      paddingBottom: 14,
    }),
  ]),
  shortcuts('ways', [
    ['在线客服', 'chat-o', systemLink('OnlineService')],
    ['电话客服', 'phone-o', systemLink('PhoneService')],
  ]),
])

/**
 * This page has no title bar. It is displayed inside the page for adding a record, which already has a title
 * bar.
 */
const list = {
  list: [card('all', [customerRows('customers', pagedRecordsOptions('menu-customer', 'customer', 20))])],
}

/** This page has no title bar, because it is displayed below the tabs of the application's home page. */
const salesHome = {
  list: [
    customerShortcuts,
    card('recent', [heading('recentTitle', '最近客户'), customerRows('latest', latest)]),
  ],
}

/**
 * Other code refers to these pages by id: `customerShortcuts` uses `style-service` and
 * `style-customer-list`, and `asStylePage` uses `style-customer`. Rename an id in both places. The
 * last entry has no definition, which gives a page without content.
 */
export default [
  { styleId: 'style-sales-home', styleName: '客户管理', definition: salesHome },
  { styleId: 'style-customers', styleName: '客户中心', definition: centre },
  {
    styleId: 'style-customer',
    styleName: '客户名片',
    styleType: '2',
    menuId: 'menu-customer',
    definition: customer,
  },
  { styleId: 'style-service', styleName: '客户服务', definition: service },
  { styleId: 'style-customer-list', styleName: '客户列表', menuId: 'menu-customer', definition: list },
  { styleId: 'style-undesigned', styleName: '尚未设计' },
] satisfies StylePageSeed[]
