// Widgets that lead from a portal to other pages: shortcuts, the modules that the user has chosen, a menu and
// a breadcrumb trail.
import type { ApplicationEntry } from '@/quorixMobile/style-view/widgets/application_list/applicationEntries'
import { card, item } from '../../../styleGallery/design'
import { FAINT, INK, LINE } from './pieces'

export const entry = (componentName: string, icon: string, tap: ApplicationEntry): ApplicationEntry => ({
  componentName,
  applicationIcon: `application-${icon}`,
  ...tap,
})

export const SHOWS_CODE = {
  showpopover: '1',
  popoverImage: 'design-code',
  popoverPosition: 'bottom',
  pw: '132px',
  ph: '132px',
}

/** Creates a card with four pictures in a row. Each picture has its name below it. */
export const shortcutCard = (model: string, applicationList: ApplicationEntry[]) =>
  card(
    `${model}Card`,
    [
      item('application_list', model, {
        applicationList,
        applicationStyle: '2',
        animation: '1',
        textEllipsis: true,
        appWidth: '25%',
        appPaddingTop: 8,
        appPaddingBottom: 6,
        imageWidth: '44px',
        imageHeight: '44px',
        appTextMarginTop: 6,
        fontColor: INK,
        fontSize: 13,
      }),
    ],
    { paddingTop: 6, paddingBottom: 6 },
  )

/** Creates a list with one entry per line. Each entry has a description. */
export const entryRows = (model: string, applicationList: ApplicationEntry[]) =>
  item('application_list', model, {
    applicationList,
    applicationStyle: '1',
    appWidth: '100%',
    appPaddingTop: 10,
    appPaddingBottom: 10,
    imageWidth: '40px',
    imageHeight: '40px',
    textLeftMargin: 12,
    fontColor: INK,
    fontSize: 15,
    descFontColor: FAINT,
    descFontSize: 12,
  })

export const WHITE_CARD = {
  backgroundColor: '#ffffff',
  borderRadius: 10,
  marginTop: 12,
  marginLeft: 12,
  marginRight: 12,
}

export const commonModules = item('personal_used', 'used', { ...WHITE_CARD, fontColor: INK })

export const siteMenu = item('menu', 'siteMenu', {
  navigationType: '1',
  navigationId: 'nav-school',
  depth: 4,
  menuIconColor: '#ffffff',
  backgroundColor: '#ffffff',
  fontColor: INK,
  navFontSize: 15,
  iconFontColor: FAINT,
  paddingLeft: 16,
  paddingRight: 4,
  borderBottomWidth: 1,
  borderBottomColor: LINE,
})

export const crumbs = item('breadcrumb', 'crumbs', {
  breadDataType: '2',
  indexFlag: '1',
  sperateStyle: '1',
  fontColor: FAINT,
  fontSize: 13,
  marginTop: 6,
  marginBottom: -6,
  paddingLeft: 16,
})
