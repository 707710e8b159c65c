/**
 * The colours that a label can have. A label stores the number of its colour in `labelAttr`. The first colour
 * has the number 1.
 */
export const labelPalette = [
  '#F4F5F7',
  '#18bfa4',
  '#2cccda',
  '#2dbcff',
  '#4e8afa',
  '#7076fa',
  '#9473fd',
  '#c472ee',
  '#ef7ede',
  '#f969aa',
  '#fc587b',
  '#fa5a55',
  '#f94100',
  '#ffa415',
  '#ffd124',
  '#99d75a',
  '#66c060',
  '#39ba5d',
]

/** Returns undefined for a label without a colour. */
export const labelColor = (labelAttr: number | string | undefined): string | undefined =>
  labelPalette[Number(labelAttr) - 1]
