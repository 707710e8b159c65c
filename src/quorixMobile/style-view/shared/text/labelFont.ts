import { asIs, justified, px, styleOf, type Look } from '../box/boxStyles'

/** The look of a label that a widget keeps among its own options. The label is a flex box. */
export const labelFont = (look: Look) =>
  styleOf({
    width: px(look.labelWidth || undefined),
    color: asIs(look.labelColor),
    fontWeight: asIs(look.labelWeight),
    fontSize: px(look.labelFontSize),
    justifyContent: justified(look.labelAlign),
  })
