import type { StyleLink } from '../../shared/links/styleLink'

export interface LinkOptions {
  /** "1": a header that drops `urlList` down; "2": a card that leads to `url`. */
  modelStyleType?: string
  componentIcon?: string
  titleName?: string
  urlList?: (StyleLink & { name?: string; componentIcon?: string })[]
  contentName?: string
  linkContentName?: string
  url?: StyleLink
}
