// The page for people who may not have the app yet: a preview of the app, and a button that opens or
// downloads the app.
import { item } from '../../../styleGallery/design'
import { ACCENT, pageLink } from '../customers/pieces'
import type { StylePageSeed } from '../stylePages'
import { WHITE_CARD } from './navigationWidgets'
import { portalPage } from './pieces'

const mockUp = item('personal_my', 'mockUp', {
  ...WHITE_CARD,
  left: { textField: '我的名片' },
  middle: { textField: '我的收藏' },
  right: { textField: '通讯录' },
})

const openApp = item('wx_open_launch', 'openApp', {
  btnName: '在 App 中打开',
  link: pageLink('style-company-portal'),
  buttonStyle: {
    ...WHITE_CARD,
    backgroundColor: ACCENT,
    color: '#ffffff',
    fontSize: 16,
    justifyContent: 'center',
    paddingTop: 11,
    paddingBottom: 11,
  },
})

export const landing = portalPage('随时随地办公', ACCENT, [mockUp, openApp], {})

export default [
  { styleId: 'style-landing', styleName: '随时随地办公', definition: landing },
] satisfies StylePageSeed[]
