// The user's home page. The shell passes this style page to the app together with the user data.
import type { StyleHome } from '@/common/types/user'
import { card, column, grid, recordsOptions } from '../../../styleGallery/design'
import { customerShortcuts } from './customerPages'
import { ACCENT, bottomArea, customerRows, heading, pageLink, text } from './pieces'

const white = { fontColor: '#ffffff' }
/**
 * Texts with this option pass the name of a user field, such as `realName`, where `text` otherwise
 * takes the words to display.
 */
const USER_FIELD = { showFuwenben: '5' }

const greeting = grid(
  'greeting',
  [
    column([], { topArea: true }),
    column(
      [
        text('name', 'realName', { ...white, ...USER_FIELD, fontSize: 22, fontWeight: 600 }),
        text('unit', 'enterpriseName', { ...white, ...USER_FIELD, marginTop: 4 }),
      ],
      { paddingTop: 16, paddingBottom: 20, paddingLeft: 20, paddingRight: 20 },
    ),
  ],
  { backgroundColor: ACCENT },
)

/**
 * The list has no title bar and no event scripts, so links that rely on the `back` or `pressIcon`
 * script do not belong here.
 */
const list = [
  greeting,
  customerShortcuts,
  card('customers', [
    heading('customersTitle', '最近客户'),
    customerRows('latest', recordsOptions('menu-customer', 'customer', 5)),
    text('all', '进入客户中心', {
      fontColor: ACCENT,
      align: 'center',
      paddingTop: 12,
      paddingBottom: 12,
      url: pageLink('style-customers'),
    }),
  ]),
  bottomArea,
]

/**
 * The list is turned into a string once, when the module loads, so later changes to `list` have no
 * effect on it.
 */
export const styleHome: StyleHome = { styleId: 'style-home', h5StyleStr: JSON.stringify({ list }) }
