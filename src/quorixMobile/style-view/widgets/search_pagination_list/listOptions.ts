import type { Size } from '../../core/types'
import type { Look } from '../../shared/box/boxStyles'
import type { RecordButton } from '../../shared/buttons/recordButtons'
import type { ListFieldConfig } from '../../shared/fields/fieldValues'
import type { RecordLinkOptions } from '../../shared/links/styleLink'
import type { PagingOptions } from '../../shared/list/usePagedListFrame'
import type { SearchConfig } from '../../shared/search/searchConfig'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

/**
 * The texts of a card. B is the title, G and H are the two lines about the author, K is next to the title.
 */
export type TextName = `field${'B' | 'C' | 'D' | 'E' | 'G' | 'H' | 'I' | 'J' | 'K'}`

export interface CardField extends ListFieldConfig {
  /** The style of the texts G to K. For the texts B to E, the field itself contains the style. */
  textStyle?: TextStyleConfig
  /** Only for `fieldF`: the style of the author's logo. */
  imgStyle?: Look
}

export interface CardButton extends RecordButton {
  name?: string
  buttonStyle?: TextStyleConfig
  /**
   * If set, the label of the button is the text of the record's field `buttonModel`. Otherwise it is `name`.
   */
  buttonNameType?: unknown
  buttonModel?: string
  /** The field of the record whose value selects the style of the label. */
  activeModel?: string
}

export interface ButtonArea extends Look {
  /**
   * "1": the buttons are in a popover, behind a "more" button. "2": they are in a row at the bottom of the
   * card.
   */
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
    /**
     * The name of the search parameter that receives the `value` of the selected tab. If omitted, the tabs
     * filter nothing.
     */
    tabKey?: string
  }
  showTatolInfo?: string
  tatolInfoUnit?: string
  filterSticky?: boolean
  stickyOffsetTop?: Size
  /**
   * If set, the sticky header stays below the phone's status bar. Otherwise it may reach the edge of the
   * screen, behind the status bar.
   */
  tickyTopFill?: boolean

  /** The card layout, "4" to "8". */
  listStyleType?: string
  rowListNumber?: Size
  /** If "1", `fieldA` contains all pictures of the record, otherwise only the first. */
  moreImageShow?: string
  moreImagePreview?: unknown
  /** If "2", the author line is shown. (The name says the opposite.) */
  authorHidden?: string
  /** If "2", the author line is at the bottom of the card, otherwise at the top. */
  authorLayout?: string
  authorFollowBtnShow?: boolean
  followBtnSyle?: TextStyleConfig

  selectOperation?: CardButton[]
  button?: ButtonArea
  command?: string
}
