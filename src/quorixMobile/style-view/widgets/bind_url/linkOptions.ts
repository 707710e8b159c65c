import type { StyleLink } from '../../shared/links/styleLink'

export interface LinkOptions {
  /** "1": a header that opens a dropdown list with the links in `urlList`. "2": a card that opens `url`. */
  modelStyleType?: string
  componentIcon?: string
  titleName?: string
  urlList?: (StyleLink & { name?: string; componentIcon?: string })[]
  contentName?: string
  linkContentName?: string
  url?: StyleLink
}
