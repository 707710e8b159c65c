import { textIfSet, justified, px, styleOf, type Look } from '../box/boxStyles'

/**
 * Returns the style of a label, for widgets that store the label's style in their own options. The label must
 * be a flex box.
 */
export const labelStyleOf = (look: Look) =>
  styleOf({
    width: px(look.labelWidth || undefined),
    color: textIfSet(look.labelColor),
    fontWeight: textIfSet(look.labelWeight),
    fontSize: px(look.labelFontSize),
    justifyContent: justified(look.labelAlign),
  })
