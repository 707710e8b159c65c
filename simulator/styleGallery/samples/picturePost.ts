import { ACCENT, GREY, heading } from '../../data/stylePages/customers/pieces'
import { authorLine, followStyle, padded } from '../../data/stylePages/feed/pieces'
import { namedFieldToShow, OPENS_DETAIL } from '../../data/stylePages/portals/pieces'
import { CARD_BOX } from '../cardPieces'
import { card, item, PAGE_RECORD, recordsOptions } from '../design'
import type { StyleSample } from '../samples'

const cover = namedFieldToShow('imageupload_cover', '图片')
const GRID = { ...OPENS_DETAIL, gutter: 10, borderRadius: 8, marginLeft: 7, marginRight: 7 }
const TITLE = { fontSize: 14, fontWeight: 500 }
const NOTE = { fontSize: 12, fontColor: GREY }

const notices = item('ad_text', 'notices', {
  ...recordsOptions('menu-announcement', 'announcement', 4),
  ...OPENS_DETAIL,
  ...CARD_BOX,
  ...padded(0, 14),
  fieldB: namedFieldToShow('input_title', '标题'),
  isMarquee: true,
  scrollDelay: 3000,
  showLabel: true,
  labelName: '公告',
  labelColor: ACCENT,
  labelWeight: 600,
  labelPaddingRight: 10,
})

const post = card('post', [
  item('detail_author_title', 'author', {
    ...PAGE_RECORD,
    ...padded(12, 14),
    fieldTitle: authorLine.fieldG,
    fieldDate: authorLine.fieldH,
    fieldPhoto: authorLine.fieldF,
    fieldEnterprise: authorLine.fieldEnterprise,
    authorFollowBtnShow: true,
    followBtnSyle: followStyle,
  }),
  item('detail_image', 'cover', { ...PAGE_RECORD, detailText: cover, imageWidth: '100%', imageHeight: 170 }),
  item('detail_image', 'enlarge', {
    ...PAGE_RECORD,
    detailText: cover,
    popImg: true,
    popText: '查看大图',
    popTextStyle: { ...padded(10, 14), fontSize: 14, fontColor: ACCENT, align: 'center' },
  }),
])

const pictures = item('image_list', 'pictures', {
  ...recordsOptions('menu-feed', 'feed', 8),
  ...GRID,
  styleType: '1',
  imageNumber: 3,
  imageHeight: 96,
  showdescribe: true,
  showBackground: true,
  textBackground: 'rgba(0, 0, 0, 0.55)',
  fieldA: cover,
  fieldB: namedFieldToShow('input_title', '标题', {
    fontSize: 12,
    fontColor: '#ffffff',
    listShowNumber: 1,
    minHeight: 24,
  }),
})

const goods = item('image_list', 'goods', {
  ...recordsOptions('menu-product', 'product', 2),
  ...GRID,
  styleType: '2',
  imageNumber: 2,
  imageHeight: 110,
  fieldA: namedFieldToShow('imageupload_picture', '图片'),
  fieldB: namedFieldToShow('money_price', '单价', { fontSize: 14, fontColor: '#d4380d', marginTop: 2 }),
  fieldC: namedFieldToShow('input_name', '产品名称', TITLE),
})

const events = item('image_list', 'events', {
  ...recordsOptions('menu-course', 'course', 2),
  ...GRID,
  marginBottom: 12,
  styleType: '3',
  imageNumber: 1,
  imageHeight: 120,
  fieldA: cover,
  fieldB: namedFieldToShow('input_category', '栏目', NOTE),
  fieldC: namedFieldToShow('input_title', '标题', TITLE),
  fieldD: namedFieldToShow('create_date', '发布时间'),
})

export default {
  name: '图文动态',
  about: 'Rolling notices, a post’s author and picture, and picture lists in their three layouts.',
  order: 9,
  objectParam: { styleType: '2', instantRoute: 'feed', menuId: 'menu-feed', businessId: 'feed-1' },
  definition: {
    list: [
      notices,
      post,
      heading('picturesTitle', '更多图片'),
      pictures,
      heading('goodsTitle', '相关产品'),
      goods,
      heading('eventsTitle', '近期活动'),
      events,
    ],
    config: { backgroundColor: '#f7f8fa' },
  },
} satisfies StyleSample
