import type { Size } from '../../core/types'
import type { Look } from '../../shared/box/boxStyles'
import type { RecordButton } from '../../shared/buttons/recordButtons'
import type { ListFieldConfig } from '../../shared/fields/fieldValues'
import type { RecordLinkOptions } from '../../shared/links/styleLink'
import type { PagingOptions } from '../../shared/list/usePaging'
import type { SearchConfig } from '../../shared/search/searchConfig'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

/** B is the title, G and H are the author's two lines, K stands beside the title. */
export type TextName = `field${'B' | 'C' | 'D' | 'E' | 'G' | 'H' | 'I' | 'J' | 'K'}`

export interface CardField extends ListFieldConfig {
  /** Of the texts G to K. B to E are their own style. */
  textStyle?: TextStyleConfig
  /** Of F: the author's logo. */
  imgStyle?: Look
}

export interface CardButton extends RecordButton {
  name?: string
  buttonStyle?: TextStyleConfig
  /** Set: the label is the record's text under `buttonModel`. */
  buttonNameType?: unknown
  buttonModel?: string
  /** The field whose value picks the label's look. */
  activeModel?: string
}

export interface ButtonArea extends Look {
  /** "1" behind a "more" button, "2" a row at the bottom. */
  showType?: string
  buttonText?: string
}

type Fields = Partial<Record<TextName | 'fieldA' | 'fieldF' | 'fieldEnterprise', CardField>>

export interface SearchListOptions extends Fields, PagingOptions, RecordLinkOptions, Look {
  showSearch?: string
  search?: SearchConfig
  tab?: {
    showTab?: string
    tabList?: { name?: string; value?: unknown; textStyle?: TextStyleConfig }[]
    /** Without it the tabs filter nothing. */
    tabKey?: string
  }
  showTatolInfo?: string
  tatolInfoUnit?: string
  filterSticky?: boolean
  stickyOffsetTop?: Size
  /** The header sticks below the status bar. */
  tickyTopFill?: boolean

  /** The card layout, "4" to "8". */
  listStyleType?: string
  rowListNumber?: Size
  /** "1": `fieldA` is all pictures, not the first. */
  moreImageShow?: string
  moreImagePreview?: unknown
  /** "2" shows the author line. */
  authorHidden?: string
  /** "2": at the bottom. */
  authorLayout?: string
  authorFollowBtnShow?: boolean
  followBtnSyle?: TextStyleConfig

  selectOperation?: CardButton[]
  button?: ButtonArea
  command?: string
}
