// What dragging and resizing store in a node.
import type { NodeKind, SceneNode } from './scene'
import { toNumber } from './sizes'
import type { CanvasSize } from './viewport'

const twoDecimals = (value: number) => Math.round(value * 100) / 100

/** On the layer in pixels, and for the fixed layer as fractions of the canvas. */
export function movedNode(
  node: SceneNode,
  { left, top }: { left: number; top: number },
  canvas: CanvasSize,
): SceneNode {
  const place = { x: twoDecimals(left / canvas.width), y: twoDecimals(top / canvas.height) }
  return { ...node, left: Math.round(left), top: Math.round(top), options: { ...node.options, ...place } }
}

const SMALLEST = 20
const LARGEST = 2000
const within = (length: number) => Math.min(LARGEST, Math.max(SMALLEST, Math.round(length)))

/** The others have a title, a pager and a padding around the area whose size they store. */
const withoutFrame = new Set<NodeKind | undefined>([
  'merge',
  'button',
  'mainButton',
  'describe',
  'histogram',
  'bread',
  'scrollBoard',
  'brokenLine',
  'brokenAreaLine',
  'wave',
  'outBorder',
  'titleBorder',
  'theDashboard',
  'weather',
])
const PADDING = 10

/** The height of the title and of whatever else stands above and below a node's area. */
export function heightAround({ options }: SceneNode, { height }: CanvasSize): number {
  const stored = toNumber(options.dataHeight, -1)
  return stored < 0 ? 0 : Math.max(0, height - stored - PADDING)
}

export function resizedNode(node: SceneNode, size: CanvasSize, around: number): SceneNode {
  const [width, height] = [within(size.width), within(size.height)]
  const area = withoutFrame.has(node.nodeType)
    ? { dataWidth: width, dataHeight: height }
    : { dataWidth: Math.max(0, width - PADDING), dataHeight: Math.max(0, height - around - PADDING) }
  return { ...node, options: { ...node.options, ...area } }
}
