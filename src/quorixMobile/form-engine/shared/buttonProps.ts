export interface ButtonProps {
  type?: string
  size?: string
  /** The class of a glyph. */
  icon?: string
  nativeType?: 'button' | 'submit' | 'reset'
  loading?: boolean
  disabled?: boolean
  plain?: boolean
  round?: boolean
  circle?: boolean
  autofocus?: boolean
}
