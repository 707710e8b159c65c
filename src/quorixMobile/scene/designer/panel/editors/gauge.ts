import type { NodeOptions } from '../../../core/scene'
import { WEIGHTS } from '../choices'
import { field, type Entry } from '../fields'
import { fontFields } from './chartParts'

const SERIES = 'option.series.0'

export const gaugeEntries: Entry<NodeOptions>[] = [
  {
    title: '基本设置',
    entries: [
      field('进度条宽度', `${SERIES}.axisLine.lineStyle.width`, { kind: 'slider' }),
      field('进度条颜色', 'option.color', { kind: 'colour' }),
    ],
  },
  {
    title: '标题设置',
    entries: [
      field('显示标题', 'titleStyle.show', { kind: 'switch' }),
      field('标题名称', 'titleStyle.name', { kind: 'text' }),
      field('标题大小', 'titleStyle.fontSize', { kind: 'number', least: 12 }),
      field('标题颜色', 'titleStyle.color', { kind: 'colour' }),
      field('字体粗细', 'titleStyle.fontWeight', { kind: 'select', choices: WEIGHTS }),
    ],
  },
  {
    title: '单位设置',
    entries: [
      field('单位名称', `${SERIES}.data.0.name`, { kind: 'text' }),
      ...fontFields(`${SERIES}.data.0.title`, 12),
    ],
  },
  { title: '数值设置', entries: fontFields(`${SERIES}.data.0.detail`, 12) },
]
