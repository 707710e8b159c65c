import { lineColours } from '../../core/edges'
import type { SceneLine } from '../../core/scene'
import { field, when, type Entry } from './fields'

const relations: Record<string, string | undefined> = {
  1: '直接关联',
  2: '间接关联',
  3: '其他关联',
  9: '暂未配置关联关系',
}

const FLOW = { text: '流程线', line: lineColours.flow }
const RELATION = { text: '关系线', line: lineColours.relation }

export const lineEntries = ({ lineType, relationType = '' }: SceneLine): Entry<SceneLine>[] => [
  field('备注', 'label', { kind: 'text' }),
  { id: 'kind', label: '连线类型', ...(lineType === 'flow' ? FLOW : RELATION) },
  ...when(lineType === 'relation', {
    id: 'relation',
    label: '关联关系',
    text: relations[relationType] ?? '',
  }),
]
