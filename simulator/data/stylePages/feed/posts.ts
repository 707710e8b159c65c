// The list of posts from partner units, and the same posts in other layouts.
import { recordsOptions, tab, tabs } from '../../../styleGallery/design'
import { feedTopics } from '../../menus/feed'
import { ON_TINT, TINT } from '../customers/pieces'
import { coverField, namedFieldToShow } from '../portals/pieces'
import {
  authorLine,
  featuredField,
  likeCountField,
  NOTE,
  padded,
  postButtons,
  postList,
  postSummaryField,
  postTitleField,
} from './pieces'

const selectOperation = Object.values(postButtons)

const topicTab = ({ label, value }: { label: string; value: string }) => ({
  name: label,
  value,
  textStyle: {
    ...padded(4, 14),
    marginLeft: 8,
    marginBottom: 2,
    borderRadius: 14,
    fontSize: 14,
    fontColor: '#52575f',
    activeFontColor: ON_TINT,
    activeFontWeight: 600,
    activeBackgroundColor: TINT,
  },
})

const newestComment = namedFieldToShow('input_words', '最新留言', {
  ...NOTE,
  businessType: '2',
  businessId: 'menu-feedComment',
  instantRoute: 'feedComment',
  defValue: '还没有留言',
  marginTop: 6,
})

export const postFeed = postList('posts', {
  ...authorLine,
  listStyleType: '8',
  showSearch: '1',
  search: {
    placeholder: '搜索动态',
    shape: 'round',
    clearable: true,
    paddingLeft: 12,
    paddingTop: 8,
    paddingBottom: 8,
    showFilter: '1',
    showSort: '1',
    sortList: [
      { name: '点赞最多', columnKey: 'number_likes', sortType: 'desc' },
      { name: '最早发布', columnKey: 'create_date', sortType: 'asc' },
    ],
  },
  tab: {
    showTab: '1',
    tabKey: 'select_topic',
    tabList: [{ label: '全部', value: '' }, ...feedTopics].map(topicTab),
  },
  showTatolInfo: '1',
  filterSticky: true,
  pullRefreshDisabled: '1',
  moreImageShow: '1',
  moreImagePreview: true,
  listPaddingBottom: 0,
  fieldA: coverField(),
  fieldB: postTitleField({ marginTop: 10 }),
  fieldC: postSummaryField,
  fieldD: newestComment,
  fieldE: likeCountField({ marginTop: 6 }),
  selectOperation,
  button: { showType: '2', justify: 'space-around' },
})

/**
 * The list of posts for a page with its own title bar. While the page scrolls, the header of the list stays
 * below the title bar. So `stickyOffsetTop` is the height of the title bar.
 */
export const postFeedUnderBar = {
  ...postFeed,
  options: { ...postFeed.options, stickyOffsetTop: 46, tickyTopFill: true },
}

const ranking = postList('ranking', {
  ...recordsOptions('menu-feed', 'feed', 10),
  showPagination: '2',
  sortColumnList: [{ columnKey: 'number_likes', sortType: 'desc' }],
  listStyleType: '4',
  showSerial: '1',
  showSerialBackground: '1',
  serialColor: '#ffffff',
  showUnderLine: '1',
  borderRadius: 0,
  listMarginTop: 0,
  lPaddingLeft: 0,
  lPaddingRight: 0,
  fieldB: postTitleField({ fontSize: 15, fontWeight: 400, listShowNumber: 1 }),
  fieldC: likeCountField({ marginLeft: 8 }),
})

const facts = postList('facts', {
  listStyleType: '6',
  fieldA: coverField({ imageWidth: 72, imageHeight: 72, borderRadius: 6, marginRight: 12 }),
  fieldB: postTitleField({ fontSize: 15, listShowNumber: 1 }),
  fieldK: featuredField,
  fieldC: namedFieldToShow('input_unit', '发布单位', { ...NOTE, marginTop: 6 }),
  fieldE: likeCountField({ marginTop: 4 }),
  fieldD: { ...postSummaryField, marginTop: 8 },
  fieldI: namedFieldToShow('create_date', '发布时间', { textStyle: { ...NOTE, marginTop: 8 } }),
  selectOperation,
  button: { showType: '1', right: 14, bottom: 12, buttonFontSize: 18 },
})

const teasers = postList('teasers', {
  ...authorLine,
  authorLayout: '2',
  authorFollowBtnShow: false,
  fieldF: { imgStyle: { imageWidth: 18, imageHeight: 18, borderRadius: 9, marginRight: 6 } },
  fieldG: namedFieldToShow('input_unit', '发布单位', { textStyle: NOTE }),
  fieldH: undefined,
  listStyleType: '7',
  rowListNumber: '2',
  itemImgDirection: 'column',
  listMarginLeft: 4,
  listMarginRight: 4,
  listMarginTop: 8,
  listPaddingTop: 10,
  listPaddingLeft: 10,
  listPaddingRight: 10,
  lPaddingLeft: 8,
  lPaddingRight: 8,
  fieldA: coverField({ imageWidth: '100%', imageHeight: 110, borderRadius: 6, marginBottom: 8 }),
  fieldB: postTitleField({ fontSize: 14 }),
  fieldC: { ...postSummaryField, ...NOTE, listShowNumber: 3, marginBottom: 8 },
})

export const postLayouts = tabs('layouts', [
  tab('双列', [teasers]),
  tab('卡片', [facts]),
  tab('简讯', [postList('titles', { listStyleType: '5', fieldC: postSummaryField })]),
  tab('热榜', [ranking]),
])
