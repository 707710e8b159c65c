// Sections of the property panel that several kinds of charts have in common. They edit the options of a
// node.
import type { NodeOptions } from '../../../core/scene'
import { LEGEND_ICONS, WEIGHTS } from '../choices'
import { field, type Choice, type Entry, type Section } from '../fields'

type Fields = Entry<NodeOptions>[]

/**
 * Returns the fields for the font of a text. `style` is the path of the object that contains the font, and
 * `least` the smallest font size.
 */
export const font = (style: string, least?: number) => ({
  size: field<NodeOptions>('字体大小', `${style}.fontSize`, { kind: 'number', least }),
  colour: field<NodeOptions>('字体颜色', `${style}.color`, { kind: 'colour' }),
  weight: field<NodeOptions>('字体粗细', `${style}.fontWeight`, { kind: 'select', choices: WEIGHTS }),
})

export function fontFields(style: string, least?: number): Fields {
  const { size, colour, weight } = font(style, least)
  return [size, colour, weight]
}

function titleFont(style: string): Fields {
  const { size, colour, weight } = font(style, 12)
  return [colour, weight, size]
}

export const titleSection: Section<NodeOptions> = {
  title: '标题设置',
  entries: [
    field('标题', 'option.title.show', { kind: 'switch' }),
    ...titleFont('option.title.textStyle'),
    field('副标题', 'option.title.subtext', { kind: 'text' }),
    ...titleFont('option.title.subtextStyle'),
  ],
}

const limitFields = (axis: string): Fields => [
  field('最大值', `${axis}.max`, { kind: 'number' }),
  field('最小值', `${axis}.min`, { kind: 'number' }),
  field('值间隔', `${axis}.splitNumber`, { kind: 'number' }),
]

const axisSection = (letter: 'X' | 'Y', axis: string, limits: Fields = []): Section<NodeOptions> => ({
  title: `${letter}轴设置`,
  entries: [
    field('名称', `${axis}.name`, { kind: 'text' }),
    field(`显示${letter}轴`, `${axis}.show`, { kind: 'switch' }),
    ...limits,
    field('文字大小', `${axis}.axisLabel.textStyle.fontSize`, { kind: 'number' }),
    field('字体颜色', `${axis}.axisLabel.textStyle.color`, { kind: 'colour' }),
    field('显示坐标线', `${axis}.axisLine.show`, { kind: 'switch' }),
    field('坐标线宽度', `${axis}.axisLine.lineStyle.width`, { kind: 'number' }),
    field('坐标线颜色', `${axis}.axisLine.lineStyle.color`, { kind: 'colour' }),
    field('显示刻度线', `${axis}.axisTick.show`, { kind: 'switch' }),
    field('显示网格线', `${axis}.splitLine.show`, { kind: 'switch' }),
    field('网格线颜色', `${axis}.splitLine.lineStyle.color`, { kind: 'colour' }),
    field('文字角度', `${axis}.axisLabel.rotate`, { kind: 'slider' }),
    field('轴反转', `${axis}.inverse`, { kind: 'switch' }),
  ],
})

/**
 * Returns the sections for both axes. `valueAxis` is the axis that shows the numbers.
 * The user always sets the smallest and the largest number in the section of the y axis, even if the x axis
 * shows the numbers. Users look for these fields there.
 */
export const axisSections = (valueAxis: 'xAxis' | 'yAxis' = 'yAxis'): Section<NodeOptions>[] => [
  axisSection('X', 'option.xAxis'),
  axisSection('Y', 'option.yAxis', limitFields(`option.${valueAxis}`)),
]

export const marginSection: Section<NodeOptions> = {
  title: '坐标轴边距设置',
  entries: [
    field('左边距', 'option.grid.left', { kind: 'slider' }),
    field('顶边距', 'option.grid.top', { kind: 'slider' }),
    field('右边距', 'option.grid.right', { kind: 'slider' }),
    field('下边距', 'option.grid.bottom', { kind: 'slider' }),
  ],
}

export const legendSection = (icons: Choice[] = LEGEND_ICONS): Section<NodeOptions> => ({
  title: '图例操作',
  entries: [
    field('显示', 'option.legend.show', { kind: 'switch' }),
    field('图例图标', 'option.legend.icon', { kind: 'select', choices: icons }),
    ...fontFields('option.legend.textStyle'),
  ],
})
