import { isRecord } from '@/common/json'

/** Other parts of a stored option are not drawn: some of them would bring whole options of their own. */
const DRAWN_PARTS = [
  'animation',
  'backgroundColor',
  'color',
  'grid',
  'legend',
  'series',
  'stateAnimation',
  'textStyle',
  'title',
  'tooltip',
  'visualMap',
  'xAxis',
  'yAxis',
]

const DRAWN_SERIES: unknown[] = ['bar', 'gauge', 'line', 'pie']

const records = (part: unknown) => [part].flat().filter((entry) => isRecord(entry))

/** A title can hold addresses, which the chart would open in place of our page. */
function withoutLinks({ link, sublink, ...title }: Record<string, unknown>): Record<string, unknown> {
  return title
}

/**
 * A node's stored chart as it is drawn: it opens no address, and its only tool saves the picture. The stored option
 * itself stays as the designer wrote it.
 */
export function drawnChartOption(stored: Record<string, unknown> = {}): Record<string, unknown> {
  const parts = Object.entries(stored).filter(([name]) => DRAWN_PARTS.includes(name))
  const [tooltip] = records(stored.tooltip)
  const [toolbox] = records(stored.toolbox)
  const savesPicture = isRecord(toolbox?.feature) && 'saveAsImage' in toolbox.feature
  return {
    ...Object.fromEntries(parts),
    title: records(stored.title).map(withoutLinks),
    series: records(stored.series).filter(({ type }) => DRAWN_SERIES.includes(type)),
    tooltip,
    ...(savesPicture && { toolbox: { feature: { saveAsImage: {} } } }),
  }
}
