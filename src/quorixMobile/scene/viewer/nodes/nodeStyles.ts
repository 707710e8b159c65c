import type { CSSProperties } from 'vue'
import type { NodeOptions } from '../../core/scene'
import { px } from '../../core/sizes'
import { backgroundPicture } from '../canvas/canvasStyle'

const weight = ({ textFontWeight }: NodeOptions) => (textFontWeight ? '600' : '500')

/** Of a node's name, and of all that has no look of its own. */
export const fontStyle = (options: NodeOptions): CSSProperties => ({
  fontWeight: weight(options),
  fontSize: options.textFontSize,
  color: options.textColor,
})

const solid = (colour: string | undefined) => (colour === 'transparent' ? undefined : colour || undefined)

/** Without a size: the box is as large as its content. */
export const frameStyle = (options: NodeOptions, businessUrl: string): CSSProperties => ({
  ...fontStyle(options),
  borderColor: options.borderColor,
  borderWidth: options.borderWidth,
  borderStyle: options.borderStyle,
  backgroundColor: options.backgroundColor,
  '--pinned-background': solid(options.backgroundColor),
  ...backgroundPicture(options, businessUrl),
})

export const dataStyle = ({ dataWidth, dataHeight }: NodeOptions): CSSProperties => ({
  width: px(dataWidth),
  height: px(dataHeight),
})

const arrowDirections: Record<string, CSSProperties> = {
  up: { flexDirection: 'column-reverse' },
  down: { flexDirection: 'column' },
  left: { flexDirection: 'row-reverse', justifyContent: 'flex-start' },
  right: { flexDirection: 'row', justifyContent: 'flex-end' },
}

/** A tip stands on the far side of its arrow. */
export const tipStyle = (options: NodeOptions): CSSProperties => ({
  ...dataStyle(options),
  ...arrowDirections[options.iconDirection ?? ''],
})
