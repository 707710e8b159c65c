import type { NumberOptions } from '@/quorixMobile/style-view/widgets/number_statistics/slides'
import { GRADES } from '../../data/equipmentLedger'
import { ACCENT, GREY, ON_TINT, TINT } from '../../data/stylePages/customers/pieces'
import { fromSource, item } from '../design'
import { machineRow, machineSource } from '../ledgerPieces'
import type { StyleSample } from '../samples'
import { pagedSourceOptions, listTitleOptions, INSET, dataFieldSource } from '../sourceLists'
import equipment from './equipment'

const CARD = {
  ...INSET,
  paddingBottom: 8,
  marginTop: 12,
  marginLeft: 12,
  marginRight: 12,
  borderRadius: 10,
  backgroundColor: '#ffffff',
}

/**
 * Reuses the dropdown, the line and the list of the sample "设备台账". Between these widgets, this page also
 * shows the figures, the chart and the ranking.
 */
const [dropdown, line, list] = equipment.definition.list
const BY_WORKSHOP = { bindDataSource: { dataSource: ['figures', 'ranking', 'machines'] } }

const block = (fontColor: string, backgroundColor: string, side: 'marginLeft' | 'marginRight') => ({
  ...INSET,
  [side]: 4,
  marginBottom: 8,
  modelHeight: 72,
  borderRadius: 8,
  backgroundColor,
  titleStyle: { fontSize: 13, fontColor: '#52575f' },
  textStyle: { fontSize: 20, fontWeight: 600, fontColor },
})

const figure = (title: string, model: string, unit = '台') => ({ title, model, unit })

const figures = item<NumberOptions>('number_statistics', 'figures', {
  ...fromSource('figures'),
  ...CARD,
  ...listTitleOptions('设备概况'),
  indicatorColor: ACCENT,
  leftModelNumber: '2',
  rightModelNumber: '2',
  leftModelStyle: block(ON_TINT, TINT, 'marginRight'),
  leftModelStyle2: block('#5b45c9', '#f3f0ff', 'marginRight'),
  rightModelStyle1: block('#078049', '#ebf9f2', 'marginLeft'),
  rightModelStyle2: block('#c25a12', '#fff4eb', 'marginLeft'),
  staticListModel: [
    {
      remoteDataSource: 'figures',
      allstatistics: figure('在册设备', 'total'),
      secondstatistics: figure('待机设备', 'idle'),
      special: figure('正常运行', 'running'),
      creditequipment: figure('停机维修', 'repair'),
    },
    {
      remoteDataSource: 'figures',
      allstatistics: figure('本月运行', 'runningHours', '小时'),
      secondstatistics: figure('本月维修', 'repairs', '次'),
      special: figure('关键设备', 'crucial'),
      creditequipment: figure('超期未检', 'overdue'),
    },
  ],
})

const chart = item('charts_statistics', 'kindsChart', {
  ...fromSource('figures'),
  ...CARD,
  ...listTitleOptions('类别分布'),
  staticModel: { totalEquipment: figure('设备总数', 'total'), chartsStatistics: { model: 'kinds' } },
  totalEquipment: {
    ...INSET,
    paddingTop: 6,
    paddingBottom: 6,
    borderRadius: 8,
    backgroundColor: '#f7f8fa',
    title: { fontSize: 14, color: '#52575f' },
    number: { fontSize: 20, fontWeight: 600, color: ACCENT },
    unit: { fontSize: 13, color: GREY },
  },
  chartsEquipment: { echartsHeight: '240px' },
})

const choices = (names: Record<string, string>) =>
  Object.entries(names).map(([value, label]) => ({ label, value }))

const ranking = item('condition_table', 'ranking', {
  ...fromSource('ranking'),
  ...CARD,
  ...listTitleOptions('排行'),
  seqType: '2',
  seqHeadName: '名次',
  tableList: {
    list: [
      { field: 'name', title: '设备', align: 'left' },
      { field: 'runningHours', title: '小时', width: 50, align: 'right' },
      { field: 'repairs', title: '维修', width: 50, align: 'right' },
    ],
  },
  tableBody: { fontSize: 13, lineHeight: 40 },
  conditionList: {
    buttonList: [
      { value: 'by', justifyContent: 'flex-end', list: choices({ hours: '按时长', repairs: '按维修' }) },
      { value: 'grade', justifyContent: 'flex-end', list: choices({ '': '全部等级', ...GRADES }) },
    ],
  },
  conditionStyle: { fontSize: 13, color: '#52575f', activeColor: ACCENT },
  link: machineRow.link,
})

export default {
  name: '设备看板',
  about:
    'One dropdown filters the figures, the chart, the ranking and the list. The figures have a second slide.',
  order: 42,
  definition: {
    list: [
      dropdown && { ...dropdown, options: { ...dropdown.options, ...BY_WORKSHOP } },
      line,
      figures,
      chart,
      ranking,
      item('divider', 'gap', { marginTop: 12 }),
      list,
    ].filter((entry) => !!entry),
    config: {
      ...equipment.definition.config,
      dataSource: [
        ...equipment.definition.config.dataSource,
        dataFieldSource('figures', 'ledger/figures', { method: 'POST' }),
        machineSource('ranking', {
          ...pagedSourceOptions(5),
          url: '/portal/auth/ledger/ranking',
          params: [],
        }),
      ],
    },
  },
} satisfies StyleSample
