import type { Look } from '../../shared/box/boxStyles'
import type { StyleLink } from '../../shared/links/styleLink'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

export interface Figure {
  title?: string
  /** The key of the value in the response of the data source. */
  model?: string
  unit?: string
  link?: StyleLink
}

export interface Slide {
  remoteDataSource?: string
  allstatistics?: Figure
  secondstatistics?: Figure
  special?: Figure
  creditequipment?: Figure
}

export interface BlockLook extends Look {
  titleStyle?: TextStyleConfig
  textStyle?: TextStyleConfig
}

export interface NumberOptions {
  staticListModel?: Slide[]
  /**
   * If "2", the left half of a slide has two blocks instead of one. `rightModelNumber` does the same for the
   * right half.
   */
  leftModelNumber?: string
  rightModelNumber?: string
  leftModelStyle?: BlockLook
  leftModelStyle2?: BlockLook
  rightModelStyle1?: BlockLook
  rightModelStyle2?: BlockLook
  indicatorColor?: string
}

export interface Block {
  figure?: Figure
  look?: BlockLook
}

const half = (count: string | undefined, first: Block, second: Block) =>
  count === '2' && second.figure?.model ? [first, second] : [first]

/** Returns the blocks of a slide: first those of the left half, then those of the right half. */
export const leftAndRightBlocks = (slide: Slide, options: NumberOptions): Block[][] => [
  half(
    options.leftModelNumber,
    { figure: slide.allstatistics, look: options.leftModelStyle },
    { figure: slide.secondstatistics, look: options.leftModelStyle2 },
  ),
  half(
    options.rightModelNumber,
    { figure: slide.special, look: options.rightModelStyle1 },
    { figure: slide.creditequipment, look: options.rightModelStyle2 },
  ),
]
