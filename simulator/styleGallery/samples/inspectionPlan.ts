import { GREY, IN_POPUP, pageLink } from '../../data/stylePages/customers/pieces'
import {
  CARD_BOX,
  CARD_LINES,
  inspectionSourcesAndScripts,
  inspectionCardList,
  TO_DEVICE,
} from '../cardPieces'
import { fromSource, item } from '../design'
import type { StyleSample } from '../samples'
import { pagedSourceOptions, listTitleOptions, dataFieldSource } from '../sourceLists'

const TO_DEVICES = pageLink('style-devices', IN_POPUP)
const { sources, scripts } = inspectionSourcesAndScripts(['plans', 'due'])

const overdue = item('person_statistics', 'overdue', {
  ...fromSource('plans'),
  ...CARD_BOX,
  staticModel: { totalPerson: { model: 'overdueCount' } },
  showLabel: true,
  labelName: '超期未检设备（台）',
  labelFontSize: 15,
  fontSize: 26,
  fontWeight: 600,
  fontColor: '#ee0a24',
  align: 'right',
  url: TO_DEVICES,
})

const dueSoon = item('list_index', 'due', {
  ...fromSource('due'),
  ...CARD_BOX,
  ...CARD_LINES,
  ...listTitleOptions('30 天内到期'),
  more: { ...TO_DEVICES, showMore: true, moreName: '全部设备' },
  paddingTop: 0,
  paddingBottom: 0,
  staticList: { title: { model: 'name' }, rightField: { model: 'dueDay' } },
  title: { fontSize: 15, lineColor: '#ed7b2f' },
  rightField: { fontSize: 13, fontColor: GREY },
  listStyle: {
    paddingTop: 10,
    paddingBottom: 10,
    borderTopWidth: 1,
    borderStyle: 'solid',
    borderTopColor: '#ebedf0',
  },
  dynamic: { paddingLeft: 12 },
  dynamicList: { list: [{ label: '所在车间：', model: 'workshopName' }] },
  link: TO_DEVICE,
})

export default {
  name: '检验计划',
  about: 'Cards of a data source: the pen moves an inspection to today, and deleting asks first.',
  order: 43,
  definition: {
    list: [overdue, inspectionCardList(TO_DEVICE), dueSoon],
    config: {
      backgroundColor: '#f7f8fa',
      dataSource: [
        dataFieldSource('plans', 'inspection/plans'),
        dataFieldSource('due', 'inspection/due', pagedSourceOptions(4)),
        ...sources,
      ],
      eventScript: scripts,
    },
  },
} satisfies StyleSample
