// Older scenes lack options that their nodes need. New nodes get theirs from the table of node kinds.
import type { NodeOptions, SceneNode } from './scene'

export const frame: NodeOptions = {
  textFontWeight: true,
  textFontSize: '14px',
  textColor: '#5C5C5C',
  borderColor: '#B8B8B8',
  borderWidth: '1px',
  borderStyle: 'solid',
  backgroundColor: '#FFFFFF',
}

/** Also for a menu that has other options. */
const menuDefaults: NodeOptions = {
  textFontWeight: true,
  dataWidth: 200,
  dataHeight: 120,
  titleColumn: [],
  layoutType: 'table',
  hideTitle: false,
  hideHeaderTitle: false,
  hideOrderNum: true,
}

export const borderOf = (isFlow: boolean) => (isFlow ? '#1879FF' : '#B8B8B8')

/** For a node without any options. */
function wholeOptions(kind: SceneNode['nodeType'], isFlow: boolean): NodeOptions {
  const borderColor = borderOf(isFlow)
  switch (kind) {
    case 'apply':
      return { ...frame, dataWidth: 280, dataHeight: 180, hideHeaderTitle: false }
    case 'menu':
      return { ...frame, ...menuDefaults, borderColor, textColor: isFlow ? '#5C5C5C' : '#2779be' }
    case 'describe':
      return { ...frame, borderColor, borderWidth: '0px' }
    default:
      return {}
  }
}

/** What is stored, and the defaults where nothing is. */
export function withDefaults<Options extends object>(defaults: Options, stored: Partial<Options>): Options {
  const given = Object.entries(stored).filter(([, value]) => value !== undefined)
  return { ...defaults, ...Object.fromEntries(given) }
}

/** A child view's node keeps the options that it has as they are. */
export function completeOptions(
  node: Partial<SceneNode>,
  isFlow: boolean,
  isInChildView: boolean,
): NodeOptions {
  if (!node.options) return wholeOptions(node.nodeType, isFlow)
  const lacks = node.nodeType === 'menu' && !isInChildView
  return lacks ? withDefaults<NodeOptions>({ ...menuDefaults, showTarget: true }, node.options) : node.options
}
