// A scene for a large wall display: charts and other widgets, and a video beside them.
import { newNodeOptions } from '@/quorixMobile/scene/core/nodeKinds'
import type { NodeKind } from '@/quorixMobile/scene/core/scene'
import { withValueAt } from '@/quorixMobile/scene/core/valueAt'
import { COMPANY } from '../../world/seeds/units'
import { mediaAddresses } from '../mediaAddresses'
import { node, type SceneSeed } from './drawing'

/**
 * The categories of the x axis. The charts that use `axes` have six values per series, one for
 * each month, so a further month needs a further value in each of them.
 */
const months = ['1月', '2月', '3月', '4月', '5月', '6月']
const light = '#d7e9ff'

/**
 * Text style for axis and chart labels, light enough to be readable on the dark boxes.
 */
const labels = { color: light, fontSize: 12 }

/**
 * Returns the options of a new chart, with the changes in `changes`. Each key of `changes` is the path of an
 * option, for example "xAxis.data".
 */
const chart = (kind: NodeKind, text: string, changes: Record<string, unknown>) =>
  Object.entries({
    'title.text': text,
    'title.left': 12,
    'title.top': 10,
    'title.textStyle.color': '#ffffff',
    'legend.show': false,
    ...changes,
  }).reduce((option, [path, value]) => withValueAt(option, path, value), newNodeOptions(kind).option ?? {})

/**
 * Changes for `chart`, shared by the charts with two axes. Keys with dots set a single nested
 * option, while 'grid' and 'tooltip' are set as whole objects. `max` is fixed and not derived from
 * the data, so it has to exceed the largest value: 40 for the 31 new customers, 250 for the 230 in
 * payments. With `axes(40, 4)`, the axis is divided into steps of 10.
 */
const axes = (max: number, splitNumber: number) => ({
  grid: { left: 44, right: 16, top: 56, bottom: 28 },
  'xAxis.data': months,
  'xAxis.axisLabel.textStyle': labels,
  'yAxis.axisLabel.textStyle': labels,
  'yAxis.min': 0,
  'yAxis.max': max,
  'yAxis.splitNumber': splitNumber,
  'yAxis.splitLine': { show: true, lineStyle: { color: 'rgba(255, 255, 255, 0.12)' } },
  tooltip: { trigger: 'axis' },
})

/**
 * Creates a widget of type 'screen' with the dark look of the wall display. `at` is its position
 * and `size` its width and height. `option` holds either a chart option from `chart` or the plain
 * settings of a widget such as the weather. The two conditional spreads add a field for one kind
 * each; for other kinds they spread `false`, which adds nothing.
 */
const screen = (kind: NodeKind, name: string, at: [number, number], size: [number, number], option: object) =>
  node(
    kind,
    name,
    at,
    {
      borderWidth: '0px',
      textColor: '#ffffff',
      backgroundColor: 'rgba(10, 42, 92, .85)',
      dataWidth: size[0],
      dataHeight: size[1],
      option: option as Record<string, unknown>,
      ...(kind === 'histogram' && { colorFlag: '0' }),
      ...(kind === 'theDashboard' && {
        titleStyle: { show: true, name: '年度目标', color: '#ffffff', fontSize: 16, fontWeight: 'normal' },
      }),
    },
    { type: 'screen' },
  )

/**
 * The same look as in `screen`, for the two nodes that are created with `node` directly and so
 * don't get the type 'screen'.
 */
const dark = { backgroundColor: 'rgba(10, 42, 92, .85)', textColor: '#ffffff', borderWidth: '0px' }

/**
 * The duty roster as HTML, one paragraph per shift. Four lines of 44px make 176px, which fits into
 * the node's height of 230. The roster is passed to `node` where other nodes pass their name.
 */
const DUTY = [
  ['早班', '王芳'],
  ['中班', '李强'],
  ['夜班', '张敏'],
  ['机动', '陈杰'],
]
  .map(([shift, name]) => `<p style="line-height: 44px">${shift}　<b>${name}</b></p>`)
  .join('')

/**
 * Name, state and rate of a device, separated by '|'. A text must not contain this character
 * itself, because the table splits the rows at it.
 */
const rows = [
  '1 号客梯|正常|98%',
  '2 号货梯|检修中|71%',
  '中央空调主机|正常|95%',
  '机房精密空调|正常|99%',
  '消防水泵|待巡检|88%',
  '柴油发电机组|正常|92%',
  '地下车库排风|正常|90%',
]

/**
 * The widgets form two columns, at x = 20 and x = 440, each 400 wide with a gap of 20, under a
 * title across the full 820. Positions are absolute, so a taller widget doesn't push down the ones
 * below it: the first charts start at 190 and are 280 high, so they end at 470, and the next row
 * starts at 490. The roster lies inside the frame at [650, 790]: it spans 662 to 828 across and
 * 840 to 1070 down, while the frame ends at 840 and 1090.
 */
export default [
  {
    erpSceneId: 'scene-screen',
    enterpriseId: COMPANY,
    erpSceneName: '运营大屏',
    erpSceneType: '5',
    businessType: '1',
    drawing: {
      options: { scale: 0.42, viewTop: 0.02, width: '', height: '', connector: 'Flowchart' },
      layoutNodeList: [
        screen('titleBorder', '大屏标题', [20, 0], [820, 56], {
          titleName: '青禾科技运营大屏',
          titleColor: '#ffffff',
          titleSize: 24,
          titleWeight: 'bold',
        }),
        screen('weather', '天气组件', [20, 80], [400, 80], { width: 60, weatherType: '2' }),
        screen('titleBorder', '值班电话', [440, 80], [400, 80], {
          titleName: '值班电话 0571-8800 1234',
          titleColor: light,
          titleSize: 20,
          titleWeight: 'normal',
        }),
        screen(
          'histogram',
          '柱状图',
          [20, 190],
          [400, 280],
          chart('histogram', '每月新签客户', {
            ...axes(40, 4),
            'series.0.name': '客户',
            'series.0.data': [12, 18, 15, 22, 27, 31],
            'series.0.itemStyle.normal.color': '#36a3ff',
            'series.0.itemStyle.normal.label.textStyle': labels,
          }),
        ),
        screen(
          'bread',
          '饼状图',
          [440, 190],
          [400, 280],
          chart('bread', '客户来源', {
            tooltip: { trigger: 'item' },
            visualMap: { show: false, min: 0, max: 60, inRange: { colorLightness: [0.3, 0.8] } },
            'series.0.name': '来源',
            'series.0.radius': ['30%', '60%'],
            'series.0.center': ['50%', '56%'],
            'series.0.itemStyle.normal.label.textStyle': labels,
            'series.0.itemStyle.normal.labelLine.lineStyle': { color: light, width: 1 },
            'series.0.data': [
              { name: '老客户介绍', value: 46 },
              { name: '展会', value: 23 },
              { name: '线上咨询', value: 38 },
            ],
          }),
        ),
        screen(
          'brokenLine',
          '折线图',
          [20, 490],
          [400, 280],
          chart('brokenLine', '工单处理时长（小时）', {
            ...axes(10, 5),
            color: ['#ffd666'],
            series: [{ name: '时长', type: 'line', data: [9, 8.2, 7.6, 7.9, 6.1, 5.4] }],
          }),
        ),
        screen(
          'brokenAreaLine',
          '面积折线图',
          [440, 490],
          [400, 280],
          chart('brokenAreaLine', '每月回款（万元）', {
            ...axes(250, 5),
            color: ['#36a3ff'],
            series: [
              {
                name: '回款',
                type: 'line',
                smooth: true,
                areaStyle: { opacity: 0.5 },
                data: [120, 132, 101, 154, 190, 230],
              },
            ],
          }),
        ),
        screen(
          'theDashboard',
          '仪表盘',
          [20, 790],
          // Leaves space for the caption, which is displayed below the box.
          [400, 270],
          chart('theDashboard', '', {
            'series.0.detail.formatter': '{value}%',
            'series.0.data.0.value': 68,
            'series.0.data.0.name': '已完成',
            'series.0.data.0.detail.color': '#ffffff',
          }),
        ),
        screen('wave', '水波纹', [440, 790], [190, 300], {
          value: 62,
          fontSize: '40',
          fontColor: '#ffffff',
          waveOutColor: '#4D6DE3',
          waveInColor: '#C7EEFF',
          bgColor: '#020438',
          titleName: '库容占用',
          titleColor: '#ffffff',
          titleSize: 16,
          showBorder: true,
        }),
        screen('outBorder', '边框', [650, 790], [190, 300], {
          showTitle: true,
          titleName: '值班安排',
          titleColor: '#ffffff',
          titleSize: 16,
          titleWeight: 'bold',
          showBg: true,
          bgColor: 'rgba(0, 120, 168, 0.8)',
        }),
        node('describe', DUTY, [662, 840], {
          ...dark,
          backgroundColor: '',
          textFontSize: '18px',
          dataWidth: 166,
          dataHeight: 230,
        }),
        screen('scrollBoard', '轮播表', [20, 1110], [400, 260], {
          tableHead: [
            { titleKey: 'name', titleName: '设备' },
            { titleKey: 'state', titleName: '状态' },
            { titleKey: 'rate', titleName: '完好率' },
          ],
          tableBody: rows.map((row) => {
            // The property names have to equal the `titleKey` values in `tableHead`, which link
            // the cells to their columns.
            const [name, state, rate] = row.split('|')
            return { name, state, rate }
          }),
          tableHeadBgColor: '#00a0f0',
          tableHeadFontColor: '#ffffff',
          tableHeadHeight: 40,
          tableBodyFontColor: '#ffffff',
        }),
        node('video', '巡检录像', [440, 1110], {
          ...dark,
          dataWidth: 390,
          dataHeight: 220,
          videoSrc: mediaAddresses().film,
          controls: true,
        }),
      ],
      lineList: [],
    },
  },
] satisfies SceneSeed[]
