/*
 * Puts together the page of one customer from shared cards and two lists of its own. The head, the
 * visits and the line above the map belong to the customer's record, while loads, milestones and
 * the video come from data sources. The buttons on the shared cards only work if `cardSources` and
 * `cardScripts` are both in `config`, because the cards refer to them by key.
 */
import { ACCENT, fieldToShow, GREY, text } from '../../data/stylePages/customers/pieces'
import { milestones } from '../../data/stylePages/feed/unit'
import { cardScripts, cardSources, customerHead, visitCards } from '../customerCards'
import { card, fromSource, inline, item } from '../design'
import { guideCard, guideSource, siteCard } from '../mediaPieces'
import type { StyleSample } from '../samples'
import { pagedSourceOptions, dataFieldSource } from '../sourceLists'

/**
 * The name `loads` ties this card together: it is the model of the list and the key of its data
 * source, and the count-down and the fold button are bound to it. The time is in milliseconds, so
 * 30_000 starts the count-down at 30 seconds. The page size of 5 is the number that the data
 * source is given too.
 */
const readings = card('readingsCard', [
  inline('readingsHead', [
    text('readingsTitle', '现场设备负载', {
      inlineFlex: true,
      fontSize: 16,
      fontWeight: 600,
      marginLeft: 14,
      marginTop: 10,
    }),
    item('count_down', 'nextReading', {
      functionConfig: { time: 30_000, format: 'ss 秒后刷新', reloadType: '2', clickReload: '1' },
      bindDataSource: { dataSource: 'loads', tip: { error: '刷新失败' } },
      textStyle: { fontSize: 13, fontColor: ACCENT, lineHeight: 44 },
    }),
    item('expand_collapse', 'fold', {
      bindField: 'loads',
      styleType: '1',
      fontSize: 16,
      expandColor: GREY,
      collapseColor: ACCENT,
      paddingTop: 14,
      paddingBottom: 14,
      paddingLeft: 14,
      paddingRight: 14,
    }),
  ]),
  item('pagination_list', 'loads', {
    ...fromSource('loads'),
    listStyleType: '4',
    showPagination: '1',
    pageSize: 5,
    showSerial: '1',
    showSerialBackground: '1',
    serialColor: '#ffffff',
    showUnderLine: '1',
    fieldB: fieldToShow('name', { modelName: '设备', fontSize: 15, listShowNumber: 1, firstFontWeight: 600 }),
    fieldC: fieldToShow('load', { modelName: '负载', fontSize: 14, fontColor: GREY }),
  }),
])

/**
 * Shows only the latest milestones. If the list loaded more rows while scrolling, users could never reach the
 * video and the map below it.
 */
const steps = { ...milestones, options: { ...milestones.options, showPagination: '2', listNumber: 3 } }

/**
 * `objectParam` names the record that the page shows, here `customer-1`. The milestones source is
 * given 3, the same number as `listNumber` in `steps`, so change both together.
 */
export default {
  name: '客户现场',
  about: 'The page of one record. The count-down reads the loads anew when it runs out or is tapped.',
  order: 45,
  objectParam: {
    styleType: '2',
    menuId: 'menu-customer',
    instantRoute: 'customer',
    businessId: 'customer-1',
  },
  definition: {
    list: [...customerHead, readings, steps, visitCards, guideCard, siteCard],
    config: {
      backgroundColor: '#f7f8fa',
      dataSource: [
        dataFieldSource('loads', 'ledger/loads', pagedSourceOptions(5)),
        dataFieldSource('milestones', 'feed/milestones', pagedSourceOptions(3)),
        guideSource,
        ...cardSources,
      ],
      eventScript: cardScripts,
    },
  },
} satisfies StyleSample
