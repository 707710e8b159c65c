import type { Size } from '../../core/types'
import {
  textIfSet,
  font,
  lineHeightOf,
  lineLimit,
  margins,
  px,
  sizeOf,
  styleOf,
} from '../../shared/box/boxStyles'
import { cellsPerLine, type RecordListOptions } from '../../shared/fields/recordListOptions'

export interface ImageListOptions extends RecordListOptions {
  /** "2": cards for goods. "3": cards for events. Otherwise only pictures, which may have a caption. */
  styleType?: string
  /** The number of pictures in one row. */
  imageNumber?: Size
  gutter?: Size
  imageHeight?: Size
  fitType?: string
  /** If set, each picture has a caption at its lower edge. */
  showdescribe?: boolean
  showBackground?: boolean
  textBackground?: string
  [look: string]: unknown
}

function itemStyle({ imageNumber, gutter, borderRadius }: ImageListOptions) {
  const share = `${100 / cellsPerLine(imageNumber)}%`
  const gap = Number(gutter) || 0
  return styleOf({
    width: gap ? `calc(${share} - ${gap}px)` : share,
    margin: `${gap}px ${gap / 2}px 0`,
    borderRadius: px(borderRadius),
  })
}

function captionStyle({ fieldB = {}, showBackground, textBackground }: ImageListOptions) {
  const lineHeight = Number(fieldB.minHeight) / Number(fieldB.listShowNumber)
  return styleOf({
    height: sizeOf(fieldB.minHeight),
    lineHeight: lineHeight > 0 && Number.isFinite(lineHeight) ? px(lineHeight) : undefined,
    background: showBackground ? textIfSet(textBackground) : 'none',
  })
}

export function imageListStyles(options: ImageListOptions) {
  const { fieldB = {}, fieldC = {} } = options
  const description = {
    ...font(fieldB),
    ...margins(fieldB),
    ...lineLimit(fieldB.listShowNumber),
    ...styleOf({ textAlign: textIfSet(fieldB.textAlign) }),
  }
  return {
    box: { ...margins(options), ...styleOf({ lineHeight: lineHeightOf(options.lineHeight) }) },
    item: itemStyle(options),
    frame: styleOf({ height: sizeOf(options.imageHeight) }),
    picture: styleOf({ objectFit: textIfSet(options.fitType) }),
    caption: { ...description, ...captionStyle(options) },
    title: { ...font(fieldC), ...lineLimit(2) },
    description,
    facts: font(fieldB),
  }
}
