import type { NodeKind, NodeOptions } from '../../../core/scene'
import type { Entry } from '../fields'
import { barEntries } from './bar'
import { axisSections, legendSection, marginSection, titleSection } from './chartParts'
import { gaugeEntries } from './gauge'
import { pieEntries } from './pie'
import { frameWidgetEntries, tableEntries, titleFrameEntries, waveEntries, weatherEntries } from './widgets'

interface Editor {
  name: string
  /** Returns what the user can edit in a node with these options. */
  entriesOf: (options: NodeOptions) => Entry<NodeOptions>[]
}

const lineEntries = [titleSection, ...axisSections(), marginSection, legendSection()]
const lines: Editor = { name: '折线图', entriesOf: () => lineEntries }

/** The editors for charts, and for widgets on large wall screens, such as the weather. */
export const editors: Partial<Record<NodeKind, Editor>> = {
  histogram: { name: '柱状图', entriesOf: barEntries },
  bread: { name: '饼状图', entriesOf: () => pieEntries },
  brokenLine: lines,
  brokenAreaLine: lines,
  theDashboard: { name: '仪表盘', entriesOf: () => gaugeEntries },
  scrollBoard: { name: '轮播表', entriesOf: () => tableEntries },
  wave: { name: '水波纹', entriesOf: () => waveEntries },
  outBorder: { name: '边框', entriesOf: frameWidgetEntries },
  titleBorder: { name: '标题框', entriesOf: () => titleFrameEntries },
  weather: { name: '天气', entriesOf: () => weatherEntries },
}
