/*
 * Builds a page on which users tick devices and plan an inspection for them. One widget does the
 * filtering, searching and ticking, with devices grouped by kind from the source `devices`. Its
 * two buttons run the same script, which posts the ids of the ticked devices and then has the list
 * reloaded.
 */
import type { DeviceOptions } from '@/quorixMobile/style-view/widgets/checkbox_business/deviceOptions'
import { ON_TINT, TINT } from '../../data/stylePages/customers/pieces'
import { inspectionActionSource, scriptLink, TO_DEVICE } from '../cardPieces'
import { fromSource, item } from '../design'
import type { StyleSample } from '../samples'
import { dataFieldSource } from '../sourceLists'

/**
 * Shared by the row of due filters and the row of kinds. Each spreads it first and then adds its
 * own `filterKey` and buttons.
 */
const CHIPS = {
  show: true,
  border: { borderWidth: 0 },
  activeBorder: { borderWidth: 0 },
  font: { fontSize: 13, color: '#52575f' },
  activeFont: { fontSize: 13, color: ON_TINT },
  backgroundColor: '#f7f8fa',
  activeBackgroundColor: TINT,
  borderRadius: 15,
  width: 66,
}

/**
 * Reduces the ticked devices to their ids: a selection holding only the crane with `equipmentId` 1
 * sends `ids: ['1']`. The first `plan` is the key of the data source, and the last argument names
 * the source to reload.
 */
const PLAN = `this.callSendRequest(
  'plan',
  { ids: params.selectedList.map(function (device) { return device.equipmentId }) },
  { loadingText: '正在安排', success: '已加入检验计划', error: '安排失败，请重试' },
  'devices'
)`

/**
 * The response is read in two levels: `groups` holds the kinds, and each kind has its name in
 * `kindName` and its machines in `devices`. Both buttons pass `selectedList`, the name under which
 * `PLAN` reads the selection, so rename it in all three places.
 */
const devices = item<DeviceOptions>('checkbox_business', 'devices', {
  ...fromSource('devices'),
  dataSourceKey: 'groups',
  categoryName: { model: 'kindName' },
  childrenKey: { model: 'devices' },
  name: { model: 'name' },
  code: { model: 'code' },
  dueDate: { model: 'dueDay' },
  dateColor: { model: 'dueColor' },
  labelName: '设备编号：',
  defValue: [
    {
      categoryName: '起重设备',
      children: [{ equipmentId: '1', name: '桥式起重机', code: 'QH-0001', dueDate: '2020-10-10' }],
    },
  ],
  filterConfig: {
    ...CHIPS,
    filterKey: 'due',
    defValue: 'all',
    buttonList: [
      { label: '全部', value: 'all' },
      { label: '已超期', value: 'overdue' },
      { label: '即将到期', value: 'soon' },
    ],
  },
  categoryConfig: {
    ...CHIPS,
    filterKey: 'kind',
    dataSourceKey: 'kinds',
    labelKey: 'kindName',
    valueKey: 'kind',
    buttonList: [{ label: '起重设备', value: 'lift' }],
  },
  searchInputConfig: { placeholder: '设备名称或编号', shape: 'round' },
  itemLink: TO_DEVICE,
  showBottom: true,
  showAllCheck: true,
  showDetailed: true,
  btn1: { show: true, name: '超期补检', link: scriptLink('plan', 'selectedList') },
  btn2: { show: true, name: '安排检验', link: scriptLink('plan', 'selectedList') },
  paddingTop: 8,
})

/**
 * `plan` appears twice on purpose, as the key of the request and as the key of the script that
 * sends it.
 */
export default {
  name: '设备检验',
  about:
    'Tick devices and plan their inspection. The page scrolls first, then the list. There are no boilers.',
  order: 42,
  definition: {
    list: [devices],
    config: {
      dataSource: [dataFieldSource('devices', 'inspection/devices'), inspectionActionSource('plan')],
      eventScript: [{ key: 'plan', func: PLAN }],
    },
  },
} satisfies StyleSample
