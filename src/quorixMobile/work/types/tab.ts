export interface WorkTab {
  label: string
  /** The code of a kind of list, or a label's id. */
  value: string
  labelId?: string
  /** Its first page is all that it shows. */
  isSinglePage?: boolean
}
