// All colours are dark enough for white text. A label stores only the number of its colour, starting with 1.
export const labelColors = [
  '#d93a3a',
  '#d1491f',
  '#b85c00',
  '#946f00',
  '#6b7d00',
  '#3d8410',
  '#11854a',
  '#00806e',
  '#007d91',
  '#0b74c4',
  '#2f62e0',
  '#5552d9',
  '#7d48d1',
  '#a03bbd',
  '#c22f8a',
  '#cc3360',
  '#8a6248',
  '#66707d',
]

/** Returns the colour with this number, or undefined if there is none. */
export const labelColorOf = (labelColor?: number | string): string | undefined =>
  labelColors[Number(labelColor) - 1]
