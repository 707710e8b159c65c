// Styles that the portal pages share. They have the values that an administrator would choose in the page
// designer.
import type {
  ItemOptions,
  StyleConfig,
  StyleDefinition,
  StyleWidget,
} from '@/quorixMobile/style-view/core/types'
import { item } from '../../../styleGallery/design'
import { bottomArea, glyph, pageLink, pinnedBar, systemLink } from '../customers/pieces'

export const INK = '#1f2329'
export const FAINT = '#6b717a'
export const LINE = '#ebedf0'

export const namedFieldToShow = (model: string, modelName: string, look?: object) => ({
  type: '1',
  model,
  modelName,
  ...look,
})

export const coverField = (look?: object) => namedFieldToShow('imageupload_cover', '封面', look)
export const titleField = (look?: object) =>
  namedFieldToShow('input_title', '标题', { fontColor: INK, fontSize: 15, ...look })
export const summaryField = (look?: object) => namedFieldToShow('textarea_summary', '内容', look)
export const publicationDateField = (look?: object) =>
  namedFieldToShow('create_date', '发布时间', { fontColor: FAINT, fontSize: 12, ...look })

export const categoryField = (color: string, tint: string, look?: object) =>
  namedFieldToShow('input_category', '栏目', {
    fontColor: color,
    backgroundColor: tint,
    fontSize: 12,
    ...look,
  })

/** The padding of a card, so that its widgets do not touch the edges. */
export const INSET = { paddingLeft: 14, paddingRight: 14, paddingBottom: 4 }

export const ROWS = {
  showUnderLine: '1',
  listBorderStyle: 'solid',
  listBorderColor: LINE,
  listPaddingTop: 12,
  listPaddingBottom: 12,
}

/**
 * Returns the options for a widget's title bar. If `morePageId` is given, the bar has a link to this page.
 */
export const headingOptions = (titleName: string, morePageId?: string): ItemOptions => ({
  showComponentTitle: '1',
  titleName,
  titleColor: INK,
  titleSize: 17,
  titleHeight: 46,
  alignStyle: 'center',
  more: morePageId && { showMore: true, moreName: '更多', ...pageLink(morePageId) },
})

export const OPENS_DETAIL = { showDetails: true, detailsLinkType: '2', showReadFlag: '1' }

export const OPENS_ARTICLE = {
  showDetails: true,
  detailsLinkType: '1',
  detailsLink: [{ componentId: 'style-article' }],
  showReadFlag: '1',
}

/**
 * Creates a carousel with the pictures of the newest records. The title of the record is displayed on a dark
 * band.
 */
export const newsCarousel = (model: string, options: ItemOptions) =>
  item('shuffling', model, {
    imageHeight: 176,
    borderRadius: 10,
    marginTop: 12,
    marginLeft: 12,
    marginRight: 12,
    autoplay: true,
    interval: 5000,
    indicatorFlag: true,
    indicatorPosition: 'right',
    fieldA: coverField(),
    unitShowOtherText: true,
    fieldOther: titleField({
      textStyle: {
        position: 'absolute',
        left: 0,
        right: 0,
        bottom: 0,
        textHeight: 32,
        paddingLeft: 12,
        paddingRight: 64,
        backgroundColor: 'rgba(0, 0, 0, 0.55)',
        fontColor: '#ffffff',
        fontSize: 14,
      },
    }),
    ...options,
  })

/** Creates rows with a small picture, a title of up to two lines, the date and the category. */
export const newsRows = (model: string, tagField: object, options: ItemOptions) =>
  item('portal_list', model, {
    ...ROWS,
    listStyleType: '1',
    fieldA: coverField({ imageWidth: 100, imageHeight: 72 }),
    fieldB: titleField({ listShowNumber: 2, marginRight: 12 }),
    fieldC: tagField,
    fieldD: publicationDateField({ listShowNumber: 1 }),
    ...options,
  })

/** Creates rows with a title and a date. The date looks like a page of a tear-off calendar. */
export const datedRows = (model: string, color: string, options: ItemOptions) =>
  item('portal_news_list', model, {
    lineListNum: 1,
    listStyleType: '1',
    showListUnderLine: '1',
    borderBottomStyle: 'solid',
    borderBottomColor: LINE,
    fieldB: titleField({ firstFontWeight: 600 }),
    fieldD: publicationDateField({ borderColor: color, topFontColor: '#ffffff' }),
    ...options,
  })

/** Removes the line below the last row of a card. */
export const CARD_RULES = `.portal-list button:last-child, .news-list-container:last-child { border-bottom: 0 !important }`

const share = glyph('share', 'share-o', { fontColor: '#ffffff', url: systemLink('StyleShare') }, '分享')

/**
 * Creates a page with its own title bar. On the left, the bar has a button that leaves the page. On the
 * right, it has the widget `corner`.
 */
export function portalPage(
  name: string,
  color: string,
  list: StyleWidget[],
  config: StyleConfig,
  corner = share,
): StyleDefinition {
  return {
    list: [...pinnedBar(name, [corner], color), ...list, bottomArea],
    config: {
      webTitle: name,
      ...config,
      eventScript: [{ key: 'back', func: 'return' }, ...(config.eventScript ?? [])],
    },
  }
}

/**
 * Returns the page without its title bar. The style gallery needs this, because it has a title bar of its
 * own.
 */
export const withoutPinnedBar = (page: StyleDefinition): StyleDefinition => ({
  ...page,
  list: page.list?.slice(2),
})
