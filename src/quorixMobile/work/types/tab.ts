export interface WorkTab {
  label: string
  /** The code of a fixed list, or the id of a label. */
  value: string
  labelId?: string
  /** If set, the tab only shows its first page. */
  isSinglePage?: boolean
}
