export interface EditorProps {
  /** The text as HTML. It is "" if there is no content. */
  modelValue?: string
  /**
   * The address of the gateway that stores the pictures in the text. If omitted, the business gateway is
   * used. Only read when the editor is created.
   */
  domain?: string
  /** Only read when the editor is created. */
  placeholder?: string
  disabled?: boolean
  /** The name that a screen reader gives to the editor. */
  label?: string
  /** If true, the editor has no toolbar. */
  plain?: boolean
  /**
   * The height of the text, as a number of pixels or a CSS length. If omitted, the editor grows with its text
   * until it fills a part of the screen.
   */
  height?: number | string
}
