import { card, item } from '../../../styleGallery/design'
import { ACCENT } from '../customers/pieces'
import type { StylePageSeed } from '../stylePages'
import {
  CARD_RULES,
  coverField,
  namedFieldToShow,
  INK,
  INSET,
  portalPage,
  summaryField,
  titleField,
} from './pieces'

/** This widget has no menu in its options. So it shows the record of the current page. */
const department = item('portal_news', 'department', {
  loadType: '1',
  marginTop: 14,
  marginBottom: 12,
  fieldA: coverField(),
  fieldB: titleField({ fontWeight: 600, marginBottom: 6 }),
  fieldC: summaryField({ fontColor: INK, fontSize: 15, marginLeft: -5, marginBottom: 10 }),
  fieldD: namedFieldToShow('input_category', '类别'),
})

export default [
  {
    styleId: 'style-department',
    styleName: '部门介绍',
    styleType: '2',
    menuId: 'menu-department',
    definition: portalPage('部门介绍', ACCENT, [card('departmentCard', [department], INSET)], {
      backgroundColor: '#f7f8fa',
      styleSheets: CARD_RULES,
    }),
  },
] satisfies StylePageSeed[]
