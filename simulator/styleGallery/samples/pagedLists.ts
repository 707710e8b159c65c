import { ACCENT } from '../../data/stylePages/customers/pieces'
import {
  coverField,
  FAINT,
  namedFieldToShow,
  INK,
  OPENS_DETAIL,
  publicationDateField,
  summaryField,
  titleField,
} from '../../data/stylePages/portals/pieces'
import { card, item, pagedRecordsOptions } from '../design'
import type { StyleSample } from '../samples'

const PAGED = { ...OPENS_DETAIL, showPagination: '1', showUnderLine: '1' }
const noBorder = { borderWidth: 0 }

const head = [
  item('search_input', 'keyword', { placeholder: '搜索课程', shape: 'round', showMini: true }),
  item('radio_button', 'term', {
    initDataType: '1',
    options: ['本周', '本月', '本学期'].map((label) => ({ label, value: label })),
    defValue: '本月',
    border: noBorder,
    activeBorder: noBorder,
    font: { fontSize: 13, color: INK },
    activeFont: { fontSize: 13, color: '#ffffff' },
    activeBackgroundColor: ACCENT,
    borderRadius: 15,
    gutter: 8,
    width: 72,
    marginTop: 8,
    marginLeft: 8,
  }),
]

const courses = item('pagination_list', 'courses', {
  ...pagedRecordsOptions('menu-course', 'course', 2),
  ...PAGED,
  listStyleType: '6',
  fieldA: coverField({ imageWidth: 88, imageHeight: 64 }),
  fieldB: titleField({ listShowNumber: 2, minHeight: 42 }),
  fieldC: namedFieldToShow('input_fee', '费用', { fontColor: '#c9410c', fontSize: 13 }),
  fieldD: summaryField({ fontColor: FAINT, fontSize: 13, listShowNumber: 2 }),
})

const news = item('pagination_list', 'news', {
  ...pagedRecordsOptions('menu-news', 'news', 3),
  ...PAGED,
  listStyleType: '5',
  fieldB: titleField({ listShowNumber: 1 }),
  fieldC: publicationDateField({ marginTop: 4 }),
})

export default {
  name: '分页列表',
  about: 'Two layouts with a pager. The search box and the chips only keep their values, for page scripts.',
  order: 22,
  definition: {
    list: [
      ...head,
      card('courseCard', [courses], { marginTop: 8 }),
      card('newsCard', [news], { marginBottom: 12 }),
    ],
    config: { backgroundColor: '#f7f8fa' },
  },
} satisfies StyleSample
