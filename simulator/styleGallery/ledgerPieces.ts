// Parts that the equipment samples share: the data source for the machines, the style of a row, and the bars
// for filtering and searching.
import type { StyleDataSource } from '@/quorixMobile/style-view/core/types'
import type { ListViewOptions } from '@/quorixMobile/style-view/shared/rows/listViewOptions'
import type { ConditionConfig } from '@/quorixMobile/style-view/widgets/condition_list/conditionOptions'
import { STATES } from '../data/equipmentLedger'
import { ACCENT, GREY, ON_TINT, TINT } from '../data/stylePages/customers/pieces'
import { source } from './design'
import { pagedSourceOptions, dataFieldSource } from './sourceLists'

/**
 * `more` is spread last, so `params` given by a caller replace the empty list as a whole and are
 * not added to it. The device page uses this to name one machine.
 */
export const machineSource = (key: string, more?: Partial<StyleDataSource>) =>
  dataFieldSource(key, 'ledger/machines', {
    ...pagedSourceOptions(10),
    method: 'POST',
    params: [],
    ...more,
  })

/** The data sources for the panel with more filters. Their requests are sent when the panel is opened. */
export const choiceSources = ['kinds', 'grades'].map((key) =>
  source(key, `/portal/auth/ledger/${key}`, { auto: false }),
)

/**
 * The first number sets top and bottom, the second left and right: `padded(2, 8)` gives 2 above
 * and below and 8 at the sides.
 */
const padded = (vertical: number, horizontal: number) => ({
  paddingTop: vertical,
  paddingBottom: vertical,
  paddingLeft: horizontal,
  paddingRight: horizontal,
})

/**
 * Both the machine list and the details card spread these options, so a change here shows in both.
 * The data source is left out, which is why each of them adds `fromSource` itself. The `model`
 * values are field names of a machine record. The link hands on the machine's `code`, and the
 * details card switches it off by setting `link` to undefined after the spread.
 */
export const machineRow: ListViewOptions = {
  staticList: {
    title: { model: 'name' },
    rightField: { model: 'code' },
    statisticLabel: { model: 'figures' },
    distance: { model: 'distance' },
    status: { model: 'labels' },
  },
  dateFlag: true,
  dateField: { fontSize: 12, fontColor: GREY },
  statisticFlag: true,
  statisticLabel: { color: ACCENT, fontSize: 12, borderColor: 'var(--wq-common-color-7)' },
  distanceFlag: true,
  distanceField: { color: GREY, fontSize: 13 },
  dynamicFlag: true,
  dynamicList: {
    list: [
      { label: '所在车间：', model: 'workshopName' },
      { label: '责任人：', model: 'keeperName' },
      { label: '下次检验：', model: 'dueDay' },
    ],
  },
  dynamicField: { showLabel: true, labelColor: GREY, labelFontSize: 13, fontSize: 13, marginTop: 4 },
  statusFlag: true,
  status: {
    ...padded(2, 8),
    marginTop: 8,
    marginRight: 8,
    fontSize: 12,
    borderRadius: 11,
    backgroundColor: '#f7f8fa',
  },
  listStyle: {
    ...padded(12, 14),
    marginTop: 10,
    marginLeft: 12,
    marginRight: 12,
    borderRadius: 10,
    backgroundColor: '#ffffff',
  },
  link: { type: '2', staticUrl: 'https://example.com/machine', parameter: [{ key: 'code', model: 'code' }] },
}

/**
 * Common look of the buttons in the top and bottom bars. The bottom bar spreads it and adds its
 * own padding, margins and round corners.
 */
const chip = {
  fontSize: 13,
  fontColor: '#1f2329',
  backgroundColor: '#f7f8fa',
  activeFontColor: ON_TINT,
  activeBackgroundColor: TINT,
}

/**
 * The first menu is built from `STATES`: each key becomes the `value` and its text the `label`, so
 * a state added there also appears in the filter. The names in `remoteDataSource` must match the
 * keys in `choiceSources`, and a page that uses this bar has to list those sources. Note that the
 * filter `grade` gets its choices from the source `grades`. The date filter has no `value` of its
 * own, since it fills the two fields `dueFrom` and `dueTo`.
 */
export const machineConditions: ConditionConfig = {
  backgroundColor: '#ffffff',
  paddingLeft: 12,
  paddingRight: 12,
  topButton: {
    buttonStyle: { fontSize: 14, activeFontColor: ACCENT },
    conditionButtonStyle: chip,
    buttonList: [
      {
        label: '运行状态',
        value: 'state',
        conditionType: '1',
        list: Object.entries(STATES).map(([value, label]) => ({ label, value })),
      },
      {
        label: '更多筛选',
        value: 'more',
        conditionType: '2',
        list: [
          { label: '设备类别', value: 'kinds', selectType: 'checkbox', remoteDataSource: 'kinds' },
          { label: '设备等级', value: 'grade', selectType: 'radio', remoteDataSource: 'grades' },
          { label: '名称或编号', value: 'keyword', selectType: 'input' },
          {
            label: '下次检验',
            selectType: 'date',
            startValue: 'dueFrom',
            endValue: 'dueTo',
            dateSelectType: 'date',
          },
        ],
      },
    ],
  },
  bottomButton: {
    buttonStyle: { ...chip, ...padded(5, 12), marginRight: 8, marginBottom: 10, borderRadius: 15 },
    buttonList: [
      {
        value: 'marks',
        conditionType: '2',
        list: [
          { label: '只看超期', value: 'overdue' },
          { label: '本月修过', value: 'repaired' },
        ],
      },
    ],
  },
}

/**
 * `as const` keeps `'round'` as a literal type. Without it, TypeScript would widen the shape to
 * `string`, which an option that accepts only certain words would reject. It also makes the
 * properties read-only.
 */
export const machineSearch = {
  placeholder: '设备名称或编号',
  shape: 'round',
  showRightBtn: true,
  rightBtnStyle: { name: '搜索', padding: 6, font: { color: ACCENT, fontSize: 15 } },
} as const
