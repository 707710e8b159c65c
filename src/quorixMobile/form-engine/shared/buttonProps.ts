export interface ButtonProps {
  type?: string
  size?: string
  /** The class name of an icon from the icon font. */
  icon?: string
  nativeType?: 'button' | 'submit' | 'reset'
  loading?: boolean
  disabled?: boolean
  plain?: boolean
  round?: boolean
  circle?: boolean
  autofocus?: boolean
}
