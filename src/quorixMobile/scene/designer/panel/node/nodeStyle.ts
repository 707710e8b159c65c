import type { NodeKind, SceneNode } from '../../../core/scene'
import { BORDER_STYLES, BORDER_WIDTHS, FONT_SIZES } from '../choices'
import { when, type Choice, type Field, type Section } from '../fields'
import { nodeField, type NodeEntries, type Surroundings } from './nodeFields'

const colour = { kind: 'colour' } as const
const select = (choices: Choice[]) => ({ kind: 'select', choices }) as const

const titleSwitch: Field<SceneNode> = {
  ...nodeField(
    '是否隐藏',
    'options.hideHeaderTitle',
    select([
      { text: '显示', value: false },
      { text: '隐藏', value: true },
    ]),
  ),
  // In older nodes this option is missing, which means false.
  read: ({ options }) => !!options.hideHeaderTitle,
}

interface SmallestSize {
  height: number
  width: number
  /** If set, the user cannot change the size in a business flow, where menus do not show their records. */
  withRecords?: true
}

const gathering: SmallestSize = { height: 60, width: 200, withRecords: true }
const box: SmallestSize = { height: 60, width: 60 }
const text: SmallestSize = { height: 20, width: 60 }

const smallestSizes: Partial<Record<NodeKind, SmallestSize>> = {
  menu: gathering,
  alonemenu: gathering,
  merge: gathering,
  apply: { height: 60, width: 280, withRecords: true },
  third: box,
  img: box,
  tip: text,
  button: text,
  mainButton: text,
  describe: text,
}

function sizes({ nodeType }: SceneNode, hasRecords: boolean): NodeEntries {
  const smallest = nodeType && smallestSizes[nodeType]
  if (!smallest || (smallest.withRecords && !hasRecords)) return []
  const length = (min: number) => ({ kind: 'pixels', min, max: 2000 }) as const
  return [
    nodeField('高度', 'options.dataHeight', length(smallest.height)),
    nodeField('宽度', 'options.dataWidth', length(smallest.width)),
  ]
}

export function nodeStyle(node: SceneNode, { hasRecords, isFlow }: Surroundings): Section<SceneNode> {
  const { nodeType, options } = node
  const isStep = nodeType === 'menu' && isFlow
  /** True if the node has only a text, without a title. */
  const isText = nodeType === 'describe' || nodeType === 'tip' || isStep
  return {
    title: '节点样式',
    isOpen: true,
    entries: [
      {
        label: isText ? '文本' : '标题',
        fields: [
          nodeField('字体颜色', 'options.textColor', colour),
          nodeField('字体大小', 'options.textFontSize', select(FONT_SIZES)),
          nodeField('加粗', 'options.textFontWeight', { kind: 'bold' }),
        ],
      },
      ...when(!isText, titleSwitch),
      ...when(nodeType === 'tip', {
        label: '图标样式',
        fields: [
          nodeField('颜色', 'options.iconColor', colour),
          nodeField('大小', 'options.iconSize', select(FONT_SIZES)),
        ],
      }),
      {
        label: '边框',
        fields: [
          nodeField('边框颜色', 'options.borderColor', colour),
          nodeField('边框宽带', 'options.borderWidth', select(BORDER_WIDTHS)),
          nodeField('边框样式', 'options.borderStyle', select(BORDER_STYLES)),
        ],
      },
      ...when(isStep, nodeField('图标', 'icon', { kind: 'picture', storesAddress: true })),
      nodeField('背景颜色', 'options.backgroundColor', {
        kind: 'colour',
        hasOpacity: true,
        cleared: 'transparent',
      }),
      nodeField('背景图片', 'options.showBgImg', { kind: 'switch' }),
      ...when(!!options.showBgImg, nodeField('上传图片', 'options.backgroundImageId', { kind: 'picture' })),
      ...sizes(node, hasRecords),
    ],
  }
}
