import type { StyleWidget } from '@/quorixMobile/style-view/core/types'
import {
  card,
  firstRecordOptions,
  item,
  pagedRecordsOptions,
  recordsOptions,
  tab,
  tabs,
} from '../../../styleGallery/design'
import { pageLink, systemLink } from '../customers/pieces'
import type { StylePageSeed } from '../stylePages'
import { crumbs, entry, shortcutCard, SHOWS_CODE, siteMenu } from './navigationWidgets'
import {
  CARD_RULES,
  categoryField,
  coverField,
  datedRows,
  FAINT,
  namedFieldToShow,
  headingOptions,
  INK,
  INSET,
  LINE,
  newsRows,
  OPENS_ARTICLE,
  portalPage,
  publicationDateField,
  summaryField,
  titleField,
} from './pieces'
import { schoolFacts } from './schoolFacts'

const GREEN = '#1a754d'
const tag = categoryField(GREEN, '#e5f5ed')

/** Keeps the lines between the notices, but removes the lines along the edges of the card. */
const NOTICE_RULES = `
.portal-news-image-list-box .portal-news-image-list { border-left: 0 }
.portal-news-image-list-box:nth-child(2n) .portal-news-image-list { border-right: 0 }
.portal-news-image-list-box:nth-last-child(-n+2) { border-bottom: 0 }`

const page = (name: string, list: StyleWidget[], currentNavigationId?: string) =>
  portalPage(
    name,
    GREEN,
    list,
    {
      backgroundColor: '#f4f7f5',
      styleSheets: CARD_RULES + NOTICE_RULES,
      webDesc: '明德笃学，知行合一',
      initParams: { currentNavigationId },
    },
    siteMenu,
  )

const motto = (fileId: string, topText: string, tap: object) => ({
  fileId,
  showTop: true,
  topText,
  topTextStyle: {
    position: 'absolute',
    top: 12,
    left: 0,
    paddingTop: 4,
    paddingBottom: 4,
    paddingLeft: 12,
    paddingRight: 14,
    borderTopRightRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: GREEN,
    fontColor: '#ffffff',
    fontSize: 14,
    fontWeight: 600,
  },
  ...tap,
})

const carousel = item('shuffling', 'banner', {
  initDataType: '1',
  imageHeight: 200,
  autoplay: true,
  interval: 5000,
  indicatorFlag: true,
  fileData: [
    motto('site-campus', '明德笃学，知行合一', { previewImage: true }),
    motto('school-library', '书香校园', pageLink('style-school-news')),
    motto('school-sports', '每天运动一小时', pageLink('style-school-news')),
  ],
})

const notices = item('portal_list_notice', 'notices', {
  ...recordsOptions('menu-campusNotice', 'campusNotice', 4),
  ...OPENS_ARTICLE,
  rowNumber: 2,
  borderColor: LINE,
  fieldB: { ...tag, borderRadius: 4 },
  fieldC: titleField({ fontSize: 14 }),
  fieldD: publicationDateField(),
})

const headline = item('portal_news', 'headline', {
  ...firstRecordOptions('menu-campusNews', 'campusNews'),
  ...headingOptions('校园头条', 'style-school-news'),
  ...OPENS_ARTICLE,
  marginBottom: 10,
  fieldA: coverField(),
  fieldB: titleField({ fontWeight: 600 }),
  fieldC: summaryField({ fontColor: '#52575f', fontSize: 13, marginLeft: -5 }),
  fieldD: publicationDateField(),
})

const clubs = item('portal_news', 'clubs', {
  ...recordsOptions('menu-club', 'club', 4),
  ...OPENS_ARTICLE,
  listRowNumber: 2,
  imgHeight: 96,
  listPaddingTop: 6,
  marginTop: 7,
  marginBottom: 5,
  marginLeft: -5,
  marginRight: -5,
  fieldA: coverField(),
  fieldB: titleField({ fontWeight: 600 }),
  fieldC: { ...tag, marginTop: 4 },
  fieldD: summaryField(),
})

const dated = datedRows('news', GREEN, {
  ...recordsOptions('menu-campusNews', 'campusNews', 5),
  ...OPENS_ARTICLE,
  listStyleType: '2',
  showListVerticalLine: '1',
  fieldD: publicationDateField({ topFontColor: GREEN }),
})

const lists = tabs('lists', [tab('学生社团', [clubs]), tab('校园动态', [dated])], {
  lineColor: GREEN,
  fontActiveColor: INK,
  fontColor: FAINT,
  fontSize: 15,
})

const toAbout = pageLink('style-school-about')
const toNews = pageLink('style-school-news')

const navigation = item('navigation', 'navigation', {
  fixedTop: '1',
  navHeight: 92,
  fixedHeight: 44,
  backgroundColor: GREEN,
  changeStartColor: GREEN,
  changeEndColor: '#166342',
  logoImage: 'design-school-name',
  logoWidth: 128,
  logoHeight: 32,
  fixedLogoWidth: 88,
  fixedLogoHeight: 22,
  topNavFontColor: '#e5f5ed',
  topNavFontSize: 13,
  topNavList: [
    { navName: '联系我们', ...toAbout },
    { navName: '分享', ...systemLink('StyleShare') },
  ],
  bottomNavFontColor: '#ffffff',
  navFontSize: 15,
  fixedFontSize: 14,
  navList: [
    { navName: '概况', ...toAbout },
    { navName: '新闻', ...toNews },
    { navName: '招生', ...toAbout },
    { navName: '校友会', type: '2', staticUrl: 'https://alumni.example.com' },
  ],
})

const shortcuts = shortcutCard('shortcuts', [
  entry('学校概况', 'people', toAbout),
  entry('校园新闻', 'news', toNews),
  entry('招生咨询', 'notice', toAbout),
  entry('家长群', 'service', SHOWS_CODE),
])

export const schoolPortal = page('学校主页', [
  navigation,
  carousel,
  shortcuts,
  card('noticeCard', [notices]),
  card('headlineCard', [headline], INSET),
  card('listCard', [lists], INSET),
])

const allNews = newsRows('news', tag, {
  ...pagedRecordsOptions('menu-campusNews', 'campusNews', 30),
  ...OPENS_ARTICLE,
})

/** No menu is given, so this widget shows the record that the page is about. */
const article = item('portal_news', 'article', {
  loadType: '1',
  marginTop: 14,
  marginBottom: 12,
  fieldA: coverField(),
  fieldB: titleField({ fontWeight: 600, marginBottom: 6 }),
  fieldC: summaryField({ fontColor: INK, fontSize: 15, marginLeft: -5, marginBottom: 10 }),
  fieldD: namedFieldToShow('', '栏目与时间', {
    model: ['input_category', 'identity_id', 'create_date'],
    join: ' · ',
  }),
})

export default [
  {
    styleId: 'style-school-about',
    styleName: '学校概况',
    definition: page('学校概况', [crumbs, ...schoolFacts], 'nav-about'),
  },
  { styleId: 'style-school-portal', styleName: '明德中学', definition: schoolPortal },
  {
    styleId: 'style-school-news',
    styleName: '校园新闻',
    definition: page('校园新闻', [crumbs, card('all', [allNews], INSET)], 'nav-news'),
  },
  {
    styleId: 'style-article',
    styleName: '正文',
    styleType: '2',
    definition: page('正文', [card('articleCard', [article], INSET)]),
  },
] satisfies StylePageSeed[]
