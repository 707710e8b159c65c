import { pieLabelParts, withPieLabelParts } from '../../../core/chartEdits'
import type { NodeOptions } from '../../../core/scene'
import { PIE_LABEL_PLACES, PIE_LEGEND_ICONS } from '../choices'
import { field, type Entry, type Field } from '../fields'
import { fontFields, legendSection, titleSection } from './chartParts'
import PieRing from './PieRing.vue'

const SERIES = 'option.series.0'
const ITEM = `${SERIES}.itemStyle.normal`

const labelSwitch = (label: string, part: 'hasNumber' | 'hasPercent'): Field<NodeOptions> => ({
  id: part,
  label,
  control: { kind: 'switch' },
  read: (options) => pieLabelParts(options)[part],
  write: (options, isOn) => withPieLabelParts(options, { [part]: isOn }),
})

const ROSE = { text: '', value: 'radius' }
const EVEN = { text: '', value: '' }

export const pieEntries: Entry<NodeOptions>[] = [
  field('配色选择', `${ITEM}.color`, { kind: 'colour' }),
  {
    title: '饼图设置',
    entries: [
      { id: 'ring', part: PieRing },
      field('玫瑰状', `${SERIES}.roseType`, { kind: 'switch', choices: [ROSE, EVEN] }),
    ],
  },
  titleSection,
  {
    title: '数值设置',
    entries: [
      field('显示', `${ITEM}.label.show`, { kind: 'switch' }),
      labelSwitch('数值', 'hasNumber'),
      labelSwitch('百分比', 'hasPercent'),
      field('位置', `${ITEM}.label.position`, { kind: 'select', choices: PIE_LABEL_PLACES }),
      ...fontFields(`${ITEM}.label.textStyle`),
      field('线颜色', `${ITEM}.labelLine.lineStyle.color`, { kind: 'colour' }),
      field('线宽度', `${ITEM}.labelLine.lineStyle.width`, { kind: 'slider' }),
    ],
  },
  legendSection(PIE_LEGEND_ICONS),
]
