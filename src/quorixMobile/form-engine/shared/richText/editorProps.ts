export interface EditorProps {
  /** The text as HTML. An empty text is "". */
  modelValue?: string
  /**
   * The address of the gateway that stores the pictures of the text. If omitted, the business gateway is
   * used. Changes after the editor was created have no effect.
   */
  domain?: string
  /** Changes after the editor was created have no effect. */
  placeholder?: string
  disabled?: boolean
  /** The name of the editor for screen readers. */
  label?: string
  /** If true, the toolbar is hidden. */
  plain?: boolean
  /**
   * The height of the text: a number of pixels or a CSS length. If omitted, the editor grows with the text up
   * to a maximum height.
   */
  height?: number | string
}
