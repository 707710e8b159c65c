import { ACCENT, ON_TINT, TINT } from '../../data/stylePages/customers/pieces'
import {
  categoryField,
  coverField,
  namedFieldToShow,
  headingOptions,
  INSET,
  OPENS_DETAIL,
  publicationDateField,
  ROWS,
  summaryField,
  titleField,
} from '../../data/stylePages/portals/pieces'
import { card, item, recordsOptions } from '../design'
import type { StyleSample } from '../samples'

const tag = categoryField(ON_TINT, TINT)
const icon = { leftIcon: 'logo-company', leftIconWidth: 12, leftIconHeight: 12 }

const layout = (listStyleType: string, name: string, slots?: object) =>
  card(
    `card${listStyleType}`,
    [
      item('portal_list', `layout${listStyleType}`, {
        ...recordsOptions('menu-course', 'course', 2),
        ...headingOptions(name),
        ...OPENS_DETAIL,
        ...ROWS,
        listStyleType,
        fieldA: coverField({ imageWidth: 96, imageHeight: 72 }),
        fieldB: titleField(),
        fieldC: tag,
        fieldD: publicationDateField(),
        fieldE: namedFieldToShow('input_fee', '费用', { fontColor: '#c9410c' }),
        fieldF: { type: '3', staticField: '立即报名' },
        ...slots,
      }),
    ],
    INSET,
  )

const strip = item('shuffling', 'strip', {
  ...recordsOptions('menu-news', 'news', 7),
  ...OPENS_DETAIL,
  shufflingNum: 3,
  imageSpace: 8,
  imageHeight: 124,
  marginTop: 12,
  marginLeft: 12,
  marginRight: 4,
  itemBorderRadius: 8,
  itemBackgroundColor: '#ffffff',
  fieldA: coverField(),
  unitShowOtherText: true,
  fieldOther: namedFieldToShow('', '栏目与作者', {
    model: ['input_category', 'identity_id'],
    join: ',',
    textStyle: {
      moreLabel: true,
      moreLabelLine: true,
      moreLabelLineColor: '#dcdee0',
      moreLabelGutter: 8,
      fontSize: 12,
      marginTop: 8,
      marginBottom: 8,
      marginLeft: 8,
    },
  }),
})

export default {
  name: '列表样式',
  about:
    'The six layouts of the portal list, under a carousel of three a page with tags. Try the designer’s preview.',
  order: 20,
  definition: {
    list: [
      strip,
      layout('1', '图文'),
      layout('2', '日期在上', { fieldC: publicationDateField(), fieldD: tag }),
      layout('3', '单行', { fieldC: namedFieldToShow('input_category', '栏目', { fontColor: ACCENT }) }),
      layout('4', '带图标', {
        fieldC: summaryField(icon),
        fieldD: namedFieldToShow('identity_id', '发布人', icon),
      }),
      layout('5', '报名', { fieldD: summaryField({ listShowNumber: 1 }) }),
      layout('6', '大图', { fieldA: coverField({ imageWidth: '100%', imageHeight: 150 }) }),
    ],
    config: { backgroundColor: '#f7f8fa' },
  },
} satisfies StyleSample
