/*
 * Builds a page from nested containers, with fixed texts in some and lists of activities in
 * others. The lists in the tabs and the list of all activities each have a data source of their
 * own, which the page's `config` declares under the same key. The opening hours are a table that a
 * script shows or hides from the title above it. Style classes set on cells and cards only take
 * effect through the style sheet in `config`.
 */
import type { StyleWidget } from '@/quorixMobile/style-view/core/types'
import { card, column, divider, inline, item, report, tab, tabs, template } from '../design'
import type { StyleSample } from '../samples'
import { datedList, pagedSourceOptions, listTitleOptions, INSET, dataFieldSource } from '../sourceLists'

const words = (model: string, titleName: string, options?: object) =>
  item('portal_list', model, { ...listTitleOptions(titleName), titleSize: 14, hideNoData: '1', ...options })

/**
 * The class `padded` is defined in the page's `styleSheets`. Passing another `customClass`
 * replaces it, and the cell then loses that padding.
 */
const cell = (list: StyleWidget[], options?: object) => column(list, { customClass: 'padded', ...options })

/**
 * One key names both the list and the data source whose `total` becomes the sum on the tab. A new
 * tab therefore needs a data source with the same key in `config`.
 */
const kindTab = (label: string, key: string) =>
  tab(label, [datedList(key, key, { marginLeft: 14, marginRight: 14 })], {
    showSum: true,
    remoteDataSource: key,
    dataSourceKey: 'total',
  })

const kindTabs = tabs('kinds', [kindTab('培训', 'talks'), kindTab('文体', 'outings')], {
  tabAlign: 'left',
  tabBottomLineShow: true,
  tabLineHeight: 2,
  fontSize: 15,
  more: { showMore: true, moreName: '更多', type: '2', staticUrl: 'https://example.com/activities' },
})

/**
 * The cell `前台` spans both rows. The second row still has an entry for that place, marked
 * `invisible`, so its Saturday text stays in the second column under the weekday text.
 */
const hours = report(
  'hours',
  [
    [
      cell([words('desk', '前台')], { rowspan: 2, width: '30%' }),
      cell([words('weekdays', '工作日 9:00 至 18:00')]),
    ],
    [cell([], { invisible: true }), cell([words('saturday', '周六 9:00 至 12:00')])],
  ],
  { borderWidth: 1, borderColor: '#ebedf0' },
)

/**
 * The divider's `lineWidth: 16` replaces the 1 that `divider` sets by default, because the
 * caller's options are spread last.
 */
const pair = inline(
  'pair',
  [
    words('hotline', '服务热线 8001', { inlineFlex: true }),
    divider('between', { inlineWidth: '1px', lineWidth: 16, marginRight: 14 }),
    words('repairs', '设备报修 8002', { inlineFlex: true }),
  ],
  { align: 'center' },
)

/**
 * The key `toggle` links the title of the service card to the script. The script looks up `hours`
 * in `displayFields` and calls `hide` if the value is truthy, otherwise `display`, so the name
 * must stay equal to the model of the table. `cacheHidden` is set on a copy, which leaves the
 * constant `hours` as it was.
 */
export default {
  name: '容器',
  about:
    'The five containers: a grid that closes, tabs with sums, a grid that folds, a table and a row. 隐藏 is remembered.',
  order: 70,
  objectParam: { styleId: 'style-containers' },
  definition: {
    list: [
      card('notice', [words('noticeText', '本周六 22:00 起系统维护两小时', { titleColor: '#ad4e00' })], {
        ...INSET,
        backgroundColor: '#fff7e8',
        closeButton: '1',
        closeTop: '14px',
        closeRight: '14px',
        closeColor: '#ad4e00',
      }),
      card('kindsCard', [kindTabs], { customClass: 'clipped' }),
      card('all', [datedList('coming', 'coming', listTitleOptions('全部活动'))], {
        ...INSET,
        showHiddenButton: '1',
        showHiddenType: '2',
        showHiddenDefFlag: '2',
        hiddenHeight: 146,
        showUpText: '1',
        upBackgroundColor: '#ffffff',
      }),
      card(
        'service',
        [
          item('portal_list', 'serviceTitle', {
            ...listTitleOptions('服务时间', '显示/隐藏', 'toggle'),
            hideNoData: '1',
          }),
          template('details', [{ ...hours, options: { ...hours.options, cacheHidden: true } }, pair]),
        ],
        { ...INSET, marginBottom: 12 },
      ),
    ],
    config: {
      dataSource: [
        dataFieldSource('talks', 'activities', pagedSourceOptions(2, 'talk')),
        dataFieldSource('outings', 'activities', pagedSourceOptions(2, 'outing')),
        dataFieldSource('coming', 'activities', pagedSourceOptions(5)),
      ],
      eventScript: [{ key: 'toggle', func: "this[this.displayFields.hours ? 'hide' : 'display']('hours')" }],
      styleSheets: `.padded { padding: 0 10px }
        .clipped { overflow: hidden }
        .padded .title-text, .wqms-inline-container .title-text { font-weight: normal }`,
    },
  },
} satisfies StyleSample
