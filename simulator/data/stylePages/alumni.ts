// The pages on which the alumni directory shows a person, an organisation, or the home page of an
// organisation. The pages `person` and `organ` have no title bar, because the app displays its own title bar
// above them.
import type { StyleWidget } from '@/quorixMobile/style-view/core/types'
import { CARD } from '../../styleGallery/cardPieces'
import { card, item, PAGE_RECORD, pagedRecordsOptions } from '../../styleGallery/design'
import { ALUMNI_MENU } from '../menus/alumni'
import {
  ACCENT,
  GREY,
  heading,
  recordRows,
  rowNoteField,
  rowTitleField,
  titledPage,
} from './customers/pieces'
import { namedFieldToShow } from './portals/pieces'
import type { StylePageSeed } from './stylePages'

/**
 * The page sends this word when it loads a person's record. The response then masks the fields that this
 * person hides from others.
 */
export const ALUMNUS_CARD = 'alumnusCard'

const nameCard = (fileId: string, note: StyleWidget['options']) =>
  card('nameBox', [
    item('dynamic_name_card', 'nameCard', {
      ...PAGE_RECORD,
      height: 84,
      marginLeft: 14,
      marginRight: 14,
      fieldA: { type: '3', staticField: fileId, imageWidth: 56, imageHeight: 56, marginRight: 12 },
      fieldB: namedFieldToShow('input_name', '名称', { fontSize: 17, fontWeight: 600 }),
      fieldC: { ...note, fontSize: 13, fontColor: GREY, marginTop: 4 },
    }),
  ])

const facts = (title: string, lines: [model: string, name: string][]) =>
  item('dynamic_list', 'facts', {
    ...PAGE_RECORD,
    ...CARD,
    blockShow: true,
    block: { backgroundColor: ACCENT },
    titleContent: { type: '3', staticField: title },
    dynamicDataList: lines.map(([model, name]) => namedFieldToShow(model, name, { label: `${name}：` })),
  })

const person = {
  list: [
    nameCard('site-campus', namedFieldToShow('input_class', '班级')),
    facts('校友资料', [
      ['input_faculty', '院系'],
      ['input_year', '年级'],
      ['input_phone', '手机'],
      ['input_city', '所在城市'],
      ['input_work', '从事行业'],
    ]),
  ],
  config: { command: ALUMNUS_CARD },
}

const organ = {
  list: [
    nameCard('school-library', namedFieldToShow('textarea_about', '简介')),
    facts('机构资料', [
      ['input_contact', '联络人'],
      ['create_date', '建立时间'],
    ]),
  ],
}

const space = titledPage('校友空间', [
  nameCard('school-sports', namedFieldToShow('textarea_about', '简介')),
  card('members', [
    heading('membersTitle', '校友名录'),
    recordRows('memberList', {
      ...pagedRecordsOptions(ALUMNI_MENU, 'alumnus', 10),
      fieldB: rowTitleField('input_name'),
      fieldD: rowNoteField(['input_class', 'input_city']),
    }),
  ]),
])

export default [
  {
    styleId: 'style-alumnus',
    styleName: '校友信息',
    menuId: ALUMNI_MENU,
    styleType: '2',
    definition: person,
  },
  { styleId: 'style-alumni-organ', styleName: '机构信息', styleType: '2', definition: organ },
  { styleId: 'style-alumni-space', styleName: '校友空间', styleType: '2', definition: space },
] satisfies StylePageSeed[]
