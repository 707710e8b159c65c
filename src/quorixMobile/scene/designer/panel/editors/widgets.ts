// What the user can edit in the widgets for large wall screens, such as the weather.
import type { NodeOptions } from '../../../core/scene'
import { TITLE_WEIGHTS } from '../choices'
import { field, type Entry } from '../fields'

type Entries = Entry<NodeOptions>[]

const clearColour = { kind: 'colour', hasOpacity: true } as const

const titleFields: Entries = [
  field('标题名称', 'option.titleName', { kind: 'text' }),
  field('标题大小', 'option.titleSize', { kind: 'number' }),
  field('标题字重', 'option.titleWeight', { kind: 'select', choices: TITLE_WEIGHTS }),
  field('标题颜色', 'option.titleColor', { kind: 'colour' }),
]

export const titleFrameEntries: Entries = [{ title: '标题', entries: titleFields }]

export const frameWidgetEntries = ({ option }: NodeOptions): Entries => [
  {
    title: '标题',
    entries: [
      field('显示标题', 'option.showTitle', { kind: 'switch' }),
      ...(option?.showTitle ? titleFields : []),
    ],
  },
  {
    title: '背景',
    entries: [
      field('显示图片', 'option.showBg', { kind: 'switch' }),
      ...(option?.showBg ? [] : [field<NodeOptions>('背景颜色', 'option.bgColor', clearColour)]),
    ],
  },
]

export const tableEntries: Entries = [
  field('表头高度', 'option.tableHeadHeight', { kind: 'number', least: 30 }),
  field('表头背景颜色', 'option.tableHeadBgColor', clearColour),
  field('表头文字颜色', 'option.tableHeadFontColor', { kind: 'colour' }),
  field('内容文字颜色', 'option.tableBodyFontColor', { kind: 'colour' }),
]

export const waveEntries: Entries = [
  field('宽', 'dataWidth', { kind: 'number', least: 12 }),
  field('高', 'dataHeight', { kind: 'number', least: 12 }),
  field('文字大小', 'option.fontSize', { kind: 'number', least: 12 }),
  field('文字颜色', 'option.fontColor', { kind: 'colour' }),
  field('主颜色', 'option.waveOutColor', clearColour),
  field('副颜色', 'option.waveInColor', clearColour),
  field('背景颜色', 'option.bgColor', clearColour),
  field('标题', 'option.titleName', { kind: 'text' }),
  field('标题大小', 'option.titleSize', { kind: 'number' }),
  field('标题颜色', 'option.titleColor', { kind: 'colour' }),
  field('显示边框', 'option.showBorder', { kind: 'switch' }),
]

export const weatherEntries: Entries = [
  {
    title: '基础设置',
    entries: [
      field('图标宽度', 'option.width', { kind: 'number' }),
      field('字体大小', 'option.fontSize', { kind: 'number' }),
      field('字体颜色', 'option.color', { kind: 'colour' }),
    ],
  },
]
