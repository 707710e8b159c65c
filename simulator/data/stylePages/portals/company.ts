import type { StyleWidget } from '@/quorixMobile/style-view/core/types'
import { card, item, pagedRecordsOptions, recordsOptions, tab, tabs } from '../../../styleGallery/design'
import { ACCENT, ON_TINT, pageLink, TINT } from '../customers/pieces'
import type { StylePageSeed } from '../stylePages'
import { commonModules, entry, entryRows, shortcutCard, SHOWS_CODE, WHITE_CARD } from './navigationWidgets'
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
  newsRows,
  OPENS_DETAIL,
  newsCarousel,
  portalPage,
  publicationDateField,
  ROWS,
  summaryField,
  titleField,
} from './pieces'

const tag = categoryField(ON_TINT, TINT)

const page = (name: string, list: StyleWidget[]) =>
  portalPage(name, ACCENT, list, {
    backgroundColor: '#f7f8fa',
    styleSheets: CARD_RULES,
    webDesc: '青禾科技的新闻与通知',
  })

export const carousel = newsCarousel('banner', { ...recordsOptions('menu-news', 'news', 3), ...OPENS_DETAIL })

export const notices = card(
  'noticeCard',
  [
    datedRows('notices', ACCENT, {
      ...recordsOptions('menu-announcement', 'announcement', 3),
      ...headingOptions('通知公告', 'style-company-notices'),
      ...OPENS_DETAIL,
    }),
  ],
  INSET,
)

export const news = card(
  'newsCard',
  [
    newsRows('news', tag, {
      ...recordsOptions('menu-news', 'news', 5),
      ...headingOptions('公司新闻', 'style-company-news'),
      ...OPENS_DETAIL,
    }),
  ],
  INSET,
)

const courses = item('portal_list', 'courses', {
  ...recordsOptions('menu-course', 'course', 3),
  ...OPENS_DETAIL,
  ...ROWS,
  listStyleType: '5',
  fieldA: coverField({ imageWidth: 100, imageHeight: 78 }),
  fieldB: titleField({ listShowNumber: 1 }),
  fieldC: tag,
  fieldD: summaryField({ listShowNumber: 1 }),
  fieldE: namedFieldToShow('input_fee', '费用', { fontColor: '#c9410c', fontWeight: 600 }),
  fieldF: { type: '3', staticField: '查看详情', fontColor: ACCENT, fontSize: 13 },
})

const honours = item('portal_list', 'honours', {
  ...recordsOptions('menu-news', 'news', 4),
  searchColumn: [{ searchKey: 'input_category', searchValue: '荣誉' }],
  ...OPENS_DETAIL,
  ...ROWS,
  listStyleType: '3',
  fieldB: titleField(),
  fieldD: namedFieldToShow('identity_id', '发布人'),
})

const vacancies = item('portal_list', 'vacancies', {
  ...recordsOptions('menu-vacancy', 'vacancy', 4),
  ...OPENS_DETAIL,
  ...ROWS,
  listStyleType: '3',
  fieldB: titleField(),
  fieldD: publicationDateField(),
})

export const lists = card(
  'listCard',
  [
    tabs('lists', [tab('培训活动', [courses]), tab('荣誉榜', [honours]), tab('内部招聘', [vacancies])], {
      lineColor: ACCENT,
      fontActiveColor: INK,
      fontColor: FAINT,
      fontSize: 15,
    }),
  ],
  INSET,
)

const shortcuts = shortcutCard('shortcuts', [
  entry('新闻中心', 'news', pageLink('style-company-news')),
  entry('公告栏', 'notice', pageLink('style-company-notices')),
  entry('我的工作台', 'office', pageLink('style-workbench')),
  entry('公众号', 'service', SHOWS_CODE),
])

export const companyPortal = page('青禾科技', [carousel, shortcuts, notices, news, lists])

const tools = entryRows('tools', [
  entry('客户中心', 'sales', { componentDesc: '最近的客户与跟进情况', ...pageLink('style-customers') }),
  entry('证件识别', 'scan', { componentDesc: '拍下身份证，自动读出姓名与号码', applicationType: '2' }),
])

const unitSearch = item('personal_search', 'units', {
  ...WHITE_CARD,
  searchTitle: '找单位',
  themeColor: INK,
  search: { placeholder: '搜索单位名称' },
  inputUrl: { type: '1', applicationList: [{ componentType: '5', componentName: '单位搜索' }] },
})

export const workbench = page('我的工作台', [
  commonModules,
  card('toolCard', [tools], { ...INSET, paddingTop: 4 }),
  unitSearch,
])

const allNews = newsRows('news', tag, { ...pagedRecordsOptions('menu-news', 'news', 30), ...OPENS_DETAIL })
const allNotices = datedRows('notices', ACCENT, {
  ...pagedRecordsOptions('menu-announcement', 'announcement', 30),
  ...OPENS_DETAIL,
})

export default [
  { styleId: 'style-company-portal', styleName: '青禾科技', definition: companyPortal },
  { styleId: 'style-workbench', styleName: '我的工作台', definition: workbench },
  {
    styleId: 'style-company-news',
    styleName: '公司新闻',
    definition: page('公司新闻', [card('all', [allNews], INSET)]),
  },
  {
    styleId: 'style-company-notices',
    styleName: '通知公告',
    definition: page('通知公告', [card('all', [allNotices], INSET)]),
  },
] satisfies StylePageSeed[]
