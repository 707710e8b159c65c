import { Parchment } from 'quill'

const { INLINE, BLOCK } = Parchment.Scope

/** Styles that other editors write. Our toolbar has no control for them; editing a line must not drop them. */
const STYLES: [name: string, property: string, scope: Parchment.Scope][] = [
  ['size', 'font-size', INLINE],
  ['font', 'font-family', INLINE],
  ['letterSpacing', 'letter-spacing', INLINE],
  ['lineHeight', 'line-height', BLOCK],
  ['textIndent', 'text-indent', BLOCK],
  ['marginLeft', 'margin-left', BLOCK],
  ['paddingLeft', 'padding-left', BLOCK],
]

export const styleFormats = Object.fromEntries(
  STYLES.map(([name, property, scope]) => [name, new Parchment.StyleAttributor(name, property, { scope })]),
)
