// Styles and buttons for the pages on which units read the posts of their partners.
import type { ItemOptions } from '@/quorixMobile/style-view/core/types'
import { item, pagedRecordsOptions } from '../../../styleGallery/design'
import { button, buttonRequest } from '../../menus/sampleButtons'
import { ON_TINT, TINT } from '../customers/pieces'
import { FAINT, namedFieldToShow, INK, OPENS_DETAIL } from '../portals/pieces'

export const NOTE = { fontSize: 12, fontColor: FAINT }

export const padded = (vertical: number, horizontal: number) => ({
  paddingTop: vertical,
  paddingBottom: vertical,
  paddingLeft: horizontal,
  paddingRight: horizontal,
})

export const followStyle = {
  ...padded(4, 12),
  borderRadius: 14,
  fontSize: 13,
  fontColor: ON_TINT,
  backgroundColor: TINT,
  activeFontColor: FAINT,
  activeBackgroundColor: '#f2f3f5',
}

const buttonStyle = { ...padded(6, 12), fontSize: 13, fontColor: '#52575f' }

/** Users can edit a post until it is finished, delete it while it is new, and recommend it only once. */
export const postButtons = {
  comment: { ...button('menu-feedComment', '留言'), id: 'menu-feedComment', type: 'relation', buttonStyle },
  feature: {
    ...button('1099', '推荐', {
      buttonType: '2',
      publicFlag: '0',
      businessExpression: "$item.radio_featured != '1'",
      bindRequestMethod: buttonRequest('featurePost'),
      settings: { tipMessage: '把这条动态推荐给全体同事？', refreshList: true, successMessage: '已推荐' },
    }),
    buttonStyle,
  },
  edit: { ...button('1002', '编辑', { publicFlag: '0' }), businessStatusRuleExpression: '1,2', buttonStyle },
  remove: {
    ...button('1025', '删除', { publicFlag: '0' }),
    businessStatusRuleExpression: ['1'],
    buttonStyle,
  },
}

export const postTitleField = (look?: object) =>
  namedFieldToShow('input_title', '标题', {
    fontSize: 16,
    fontWeight: 600,
    fontColor: INK,
    listShowNumber: 2,
    ...look,
  })

export const postSummaryField = namedFieldToShow('textarea_summary', '内容', {
  fontSize: 14,
  fontColor: '#52575f',
  listShowNumber: 2,
  marginTop: 4,
})

export const likeCountField = (look?: object) =>
  namedFieldToShow('number_likes', '点赞数', {
    ...NOTE,
    showLabel: true,
    labelName: '赞',
    labelFontSize: 12,
    labelColor: FAINT,
    labelMarginRight: 4,
    ...look,
  })

export const featuredField = namedFieldToShow('radio_featured', '推荐', {
  textStyle: {
    ...NOTE,
    hiddenText: true,
    moreStyleList: [
      {
        value: '1',
        textStyle: {
          ...padded(1, 6),
          hiddenText: false,
          fontColor: '#b25a00',
          backgroundColor: '#fff3e0',
          borderRadius: 4,
        },
      },
    ],
  },
})

export const authorLine = {
  authorHidden: '2',
  authorFollowBtnShow: true,
  followBtnSyle: followStyle,
  fieldEnterprise: namedFieldToShow('input_unitId', '单位'),
  fieldF: { imgStyle: { imageWidth: 36, imageHeight: 36, borderRadius: 18, marginRight: 10 } },
  fieldG: namedFieldToShow('input_unit', '发布单位', {
    textStyle: { fontSize: 14, fontWeight: 600, fontColor: INK },
  }),
  fieldH: namedFieldToShow('create_date', '发布时间', { textStyle: NOTE }),
}

/** Creates a list of posts: white cards on the grey background of the page. */
export const postList = (model: string, options: ItemOptions) =>
  item('search_pagination_list', model, {
    ...pagedRecordsOptions('menu-feed', 'feed', 10),
    ...OPENS_DETAIL,
    showPagination: '3',
    borderRadius: 10,
    listBackgroundColor: '#ffffff',
    listMarginTop: 10,
    listPaddingTop: 12,
    listPaddingBottom: 12,
    listPaddingLeft: 14,
    listPaddingRight: 14,
    lPaddingLeft: 12,
    lPaddingRight: 12,
    fieldB: postTitleField(),
    ...options,
  })
