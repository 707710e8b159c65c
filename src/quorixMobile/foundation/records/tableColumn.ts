export interface TableColumn {
  key: string
  title?: string
  /** A number of pixels, or a text such as "30%". Columns without a width share the remaining space. */
  width?: number | string
  /**
   * If set, the column becomes wider when the table has free space. Several such columns share the space in
   * proportion to their widths. Requires a `width` in pixels.
   */
  grows?: boolean
  align?: 'left' | 'center' | 'right'
  /** If set, the column stays visible at the right edge while the other columns scroll. */
  isPinned?: boolean
}
