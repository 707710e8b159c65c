// The options that a scene stores for widgets on large wall screens, such as the weather.
import type { Size } from '../core/scene'
import { px } from '../core/sizes'

export interface TitleOption {
  titleName?: string
  titleColor?: string
  titleSize?: Size
  /** "normal" or "bold". */
  titleWeight?: string
}

export interface ScrollBoardOption {
  tableHead?: { titleKey: string; titleName: string }[]
  tableBody?: Record<string, unknown>[]
  tableHeadBgColor?: string
  tableHeadFontColor?: string
  tableHeadHeight?: Size
  tableBodyFontColor?: string
}

export interface WaveOption extends TitleOption {
  /** The level in percent. */
  value?: Size
  fontSize?: Size
  fontColor?: string
  /** The colour of the water and of the wave in front. */
  waveOutColor?: string
  /** The colour of the wave at the back. */
  waveInColor?: string
  bgColor?: string
  showBorder?: boolean
}

export interface OutBorderOption extends TitleOption {
  showTitle?: boolean
  showBg?: boolean
  bgColor?: string
}

export interface WeatherOption {
  /** The width of an icon. */
  width?: Size
  /** "1" to "8": see `weatherKinds.ts`. */
  weatherType?: string
  color?: string
  fontSize?: Size
}

export const titleStyle = ({ titleColor, titleSize, titleWeight }: TitleOption) => ({
  color: titleColor,
  fontSize: px(titleSize),
  fontWeight: titleWeight,
})
