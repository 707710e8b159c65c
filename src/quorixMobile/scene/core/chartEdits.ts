// What a designer changes in a chart beyond single values. Everything takes and gives a node's options.
import { isRecord } from '@/common/json'
import { verticalGradient } from './chartDefaults'
import type { NodeOptions } from './scene'
import { valueAt, withValueAt } from './valueAt'

const SERIES = 'option.series.0'
const ITEM = `${SERIES}.itemStyle`

const withValues = (options: NodeOptions, values: Record<string, unknown>) =>
  Object.entries(values).reduce((changed, [path, value]) => withValueAt(changed, path, value), options)

const ONE_COLOUR = '0'
const GRADIENT = '1'

const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

/** Of a bar chart. Either one colour or the two of a gradient is there; at first neither is. */
export function barColours(options: NodeOptions) {
  const isGradient = options.colorFlag === GRADIENT
  return {
    single: options.colorFlag === ONE_COLOUR ? textOf(valueAt(options, `${ITEM}.normal.color`)) : '',
    start: isGradient ? textOf(options.gradientStart) : '',
    end: isGradient ? textOf(options.gradientEnd) : '',
  }
}

/** The gradient that was there before stays on record. */
export const withBarColour = (options: NodeOptions, colour: unknown) =>
  withValues(options, {
    [`${ITEM}.normal.color`]: colour,
    [`${ITEM}.emphasis.shadowColor`]: colour,
    colorFlag: ONE_COLOUR,
  })

/** From `start` at the foot of a bar to `end` at its top. */
export const withBarGradient = (options: NodeOptions, start: string, end: string) =>
  withValues(options, {
    [`${ITEM}.normal.color`]: verticalGradient(end, start),
    [`${ITEM}.emphasis.shadowColor`]: end,
    gradientStart: start,
    gradientEnd: end,
    colorFlag: GRADIENT,
  })

/** What goes along when the categories change to the other axis. The look of each axis stays. */
const MEANING = ['type', 'data', 'min', 'max', 'splitNumber']

function withMeaningOf(axis: unknown, other: unknown) {
  const look = Object.entries(isRecord(axis) ? axis : {}).filter(([name]) => !MEANING.includes(name))
  const meaning = Object.entries(isRecord(other) ? other : {}).filter(([name]) => MEANING.includes(name))
  return Object.fromEntries([...look, ...meaning])
}

/** The categories stand on the y axis, so the bars lie. */
export const areBarsLying = (options: NodeOptions) => valueAt(options, 'option.yAxis.type') === 'category'

export function withBarsTurned(options: NodeOptions): NodeOptions {
  const { xAxis, yAxis } = options.option ?? {}
  const turned = { xAxis: withMeaningOf(xAxis, yAxis), yAxis: withMeaningOf(yAxis, xAxis) }
  return { ...options, option: { ...options.option, ...turned } }
}

/** That with the numbers, whose limits can be set. */
export const valueAxis = (options: NodeOptions) => (areBarsLying(options) ? 'xAxis' : 'yAxis')

const FORMATTER = `${ITEM}.normal.label.formatter`

/** What a slice's label says besides its name. */
export function pieLabel(options: NodeOptions) {
  const formatter = textOf(valueAt(options, FORMATTER))
  return { hasNumber: formatter.includes('{c}'), hasPercent: formatter.includes('{d}') }
}

export function withPieLabel(options: NodeOptions, changed: Partial<ReturnType<typeof pieLabel>>) {
  const { hasNumber, hasPercent } = { ...pieLabel(options), ...changed }
  return withValueAt(options, FORMATTER, `{b}${hasNumber ? ':{c}' : ''}${hasPercent ? ':{d}%' : ''}`)
}

const RADIUS = `${SERIES}.radius`
const FULL = '75%'

const radii = (options: NodeOptions) => [valueAt(options, RADIUS)].flat()

/** The inner and the outer radius, as they are typed. */
export const ringText = (options: NodeOptions) => radii(options).join(',')
export const isRing = (options: NodeOptions) => ringText(options) !== '' && radii(options)[1] !== FULL

export const withRing = (options: NodeOptions, isOn: boolean) =>
  withValueAt(options, RADIUS, isOn ? ['55%', '70%'] : [0, FULL])
export const withRingText = (options: NodeOptions, text: string) =>
  withValueAt(options, RADIUS, text.split(','))
