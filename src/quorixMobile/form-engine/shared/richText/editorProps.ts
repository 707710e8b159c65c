export interface EditorProps {
  /** HTML; the empty text for no content. */
  modelValue?: string
  /** The gateway that stores its pictures; the business gateway unless given. Taken at creation. */
  domain?: string
  /** Taken at creation. */
  placeholder?: string
  disabled?: boolean
  /** What a screen reader calls it. */
  label?: string
  /** Without the formatting controls. */
  plain?: boolean
  /** Of the text: a number of pixels, or a length. Unless given, the text grows up to a part of the screen. */
  height?: number | string
}
