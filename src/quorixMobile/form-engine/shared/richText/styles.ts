import { Parchment } from 'quill'

const { INLINE, BLOCK } = Parchment.Scope

/**
 * Styles that the text may contain if it comes from another editor. Our toolbar has no buttons for them, but
 * they must not be lost when the user edits a line.
 */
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
