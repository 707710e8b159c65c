// Pictures that an administrator has uploaded for style pages: the name of the school in white, and a QR
// code.
import { repeat, svg } from './svg'

const SIDE = 25

const corner = (x: number, y: number) =>
  `<path d="M${x - 1} ${y - 1}h9v9h-9z" fill="#fff"/><path d="M${x} ${y}h7v7h-7zm1 1v5h5v-5zm1 1h3v3h-3z"/>`

/** Draws a dot of the QR code. The dots have no meaning, so the code cannot be scanned. */
const dot = (index: number) =>
  Math.sin(index * index) > 0 ? `<path d="M${index % SIDE} ${Math.floor(index / SIDE)}h1v1h-1z"/>` : ''

const dots = repeat(SIDE * SIDE, dot) + corner(0, 0) + corner(SIDE - 7, 0) + corner(0, SIDE - 7)

export const designPictures = {
  'design-code': svg(150, 150, `<g transform="scale(6)" fill="#1f2329">${dots}</g>`),
  'design-school-name': svg(
    128,
    32,
    '<g fill="#fff"><path d="M1 6q8-2 13 2v20q-5-4-13-2zM29 6q-8-2-13 2v20q5-4 13-2z"/><text x="38" y="24" font-size="21" font-weight="600" font-family="sans-serif">明德中学</text></g>',
  ),
}
