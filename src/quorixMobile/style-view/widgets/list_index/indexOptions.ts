import { addUnit } from '../../core/sizes'
import { textIfSet, px, styleOf, type Look } from '../../shared/box/boxStyles'
import type { KeyedLinesOptions } from '../../shared/cards/cardOptions'
import type { MoreLink, StyleLink } from '../../shared/links/styleLink'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

export type IndexSlot = 'title' | 'rightField'

export interface IndexOptions extends KeyedLinesOptions {
  staticList?: Partial<Record<IndexSlot, { model?: string }>>
  /** The style of the title and of the coloured bar beside it. */
  title?: TextStyleConfig
  rightField?: TextStyleConfig
  listStyle?: Look
  link?: StyleLink
  more?: MoreLink
  hideNoData?: string
}

export const colorBarStyle = (title: Look = {}) =>
  styleOf({
    backgroundColor: textIfSet(title.lineColor),
    top: addUnit(textIfSet(title.lineTopPosition)),
    bottom: addUnit(textIfSet(title.lineBottomPosition)),
    left: addUnit(textIfSet(title.lineLeftPosition)),
    right: addUnit(textIfSet(title.lineRightPosition)),
    height: px(Number(title.lineHeight) || 16),
    width: px(Number(title.lineWidth) || 4),
  })
