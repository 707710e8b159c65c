// A page about a customer. Users tap icons on it instead of the record's buttons.
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import { card, column, grid, item } from '../../../styleGallery/design'
import { markButton } from '../../menus/customers'
import { button } from '../../menus/sampleButtons'
import { ACCENT, customerSummary, glyph } from '../customers/pieces'
import type { StylePageSeed } from '../stylePages'
import { SHOWS_CODE } from './navigationWidgets'
import { FAINT, portalPage } from './pieces'

const presses = (...buttons: BusinessButton[]) => ({
  isTurn: true,
  url: { type: '5', applicationList: buttons.map((one) => ({ ...one, businessType: '2' })) },
})

const mark = {
  ...markButton,
  buttonArgs: JSON.stringify({ level: 'important', successMessage: '已设为重点', refreshList: true }),
}

const more = glyph('more', 'ellipsis', {
  ...presses(button('1002', '编辑'), mark, button('1008', '沟通')),
  fontColor: '#ffffff',
})

const photo = item('icon', 'photo', {
  fontIcon: '3',
  iconWidth: 26,
  iconHeight: 26,
  borderRadius: 13,
  justify: 'center',
})

const caption = { fontSize: 13, fontColor: FAINT, align: 'center', marginTop: 6 }

const columns = [
  [photo, item('text', 'user', { ...caption, showFuwenben: '5', staticField: 'realName' })],
  [
    glyph('mark', 'star-o', { ...presses(mark), fontSize: 26 }),
    item('text', 'markName', { ...caption, staticField: '重点' }),
  ],
  [
    glyph('code', 'qr', { ...SHOWS_CODE, fontSize: 26 }, '名片码'),
    item('text', 'codeName', { ...caption, staticField: '名片码' }),
  ],
].map((list) => column(list, { span: 8 }))

const icons = card('iconCard', [grid('icons', columns, { paddingTop: 16, paddingBottom: 14 })])

export const iconButtons = portalPage('客户', ACCENT, [customerSummary, icons], {}, more)

export default [
  {
    styleId: 'style-icon-buttons',
    styleName: '客户',
    styleType: '2',
    menuId: 'menu-customer',
    definition: iconButtons,
  },
] satisfies StylePageSeed[]
