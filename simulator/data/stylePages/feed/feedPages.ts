import type { StyleConfig, StyleWidget } from '@/quorixMobile/style-view/core/types'
import { card, column, grid, item } from '../../../styleGallery/design'
import { ACCENT, pageLink } from '../customers/pieces'
import {
  coverField,
  INK,
  portalPage,
  publicationDateField,
  summaryField,
  titleField,
} from '../portals/pieces'
import type { StylePageSeed } from '../stylePages'
import { padded, postButtons } from './pieces'
import { postFeedUnderBar, postLayouts } from './posts'
import { unitPage, unitSources } from './unit'

const GREY_PAGE = { backgroundColor: '#f7f8fa' }

/**
 * After the user has added a comment, this script reloads the list of posts. The app does not reload the list
 * automatically.
 */
const SHOWS_NEW_COMMENT = { eventScript: [{ key: 'afterAdd', func: "this.refresh('posts')" }] }

export const morePagesMenu = (popoverOrSheet: string) =>
  item('more_button', 'more', {
    buttonType: popoverOrSheet,
    titleName: '伙伴动态',
    theme: 'dark',
    placement: 'bottom-end',
    fontSize: 22,
    fontColor: '#ffffff',
    justifyContent: 'center',
    buttonList: [
      { text: '换个样式看', ...pageLink('style-feed-layouts') },
      { text: '单位主页', ...pageLink('style-feed-unit') },
    ],
  })

const ON_RECORD = { businessType: '2' }
const BAR_BUTTON = { ...padded(10, 0), labelAlign: 'center', labelFontSize: 15, borderRadius: 8 }

const featureButton = item('custom_button', 'feature', {
  ...BAR_BUTTON,
  buttonType: '1',
  buttonStyle: '1',
  buttonData: { ...postButtons.feature, ...ON_RECORD, publicFlag: '1' },
  labelName: '推荐给同事',
  labelColor: '#ffffff',
  backgroundColor: ACCENT,
  bindActive: '1',
  bindModel: 'radio_featured',
  moreStyleList: [
    { value: '1', label: '已推荐', backgroundColor: '#ebedf0', fontColor: '#52575f', disabled: '1' },
  ],
})

const moreButtons = item('custom_button', 'buttons', {
  ...BAR_BUTTON,
  ...padded(0, 0),
  buttonType: '2',
  labelName: '更多',
  labelColor: INK,
  imageWidth: 18,
  imageHeight: 18,
  imageMarginRight: 4,
  imageMarginTop: 12,
  imageMarginBottom: 12,
  backgroundColor: '#ffffff',
  moreButton: { imageWidth: 36, imageHeight: 36, imageMarginBottom: 4, textColor: INK, textFontSize: 13 },
  moreButtonList: [
    { ...postButtons.comment, ...ON_RECORD, labelName: '留言', buttonIcon: 'application-service' },
    { ...postButtons.edit, ...ON_RECORD, labelName: '编辑', buttonIcon: 'application-news' },
  ],
})

export const postPage = [
  item('enterprise_title', 'unit', { backgroundColor: '#ffffff' }),
  card(
    'post',
    [
      item('portal_news', 'article', {
        loadType: '1',
        fieldA: coverField(),
        fieldB: titleField({ fontSize: 18, fontWeight: 600 }),
        fieldC: publicationDateField({ marginLeft: -5 }),
        fieldD: summaryField(),
      }),
    ],
    padded(14, 14),
  ),
  grid(
    'bar',
    [
      column([moreButtons], { span: 8 }),
      column([featureButton], { span: 16 }),
      column([], { bottomArea: true }),
    ],
    {
      ...padded(10, 12),
      fixed: '1',
      fixedPosition: 'bottom',
      width: 100,
      widthUnit: '%',
      backgroundColor: '#ffffff',
    },
  ),
]

const page = (
  styleId: string,
  styleName: string,
  list: StyleWidget[],
  config?: StyleConfig,
  corner?: StyleWidget,
): StylePageSeed => ({
  styleId,
  styleName,
  definition: portalPage(styleName, ACCENT, list, { ...GREY_PAGE, ...config }, corner),
})

export default [
  page('style-feed', '伙伴动态', [postFeedUnderBar], SHOWS_NEW_COMMENT, morePagesMenu('1')),
  page('style-feed-layouts', '动态速览', [postLayouts], {}, morePagesMenu('2')),
  page('style-feed-unit', '单位主页', unitPage, unitSources),
  { ...page('style-feed-post', '动态详情', postPage), menuId: 'menu-feed', styleType: '2' },
] satisfies StylePageSeed[]
