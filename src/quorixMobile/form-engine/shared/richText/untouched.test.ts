import { expect, test } from 'vitest'
import { mergeOriginals, pairOriginals } from './untouched'

const pieces = (...texts: string[]) => texts.map((html) => ({ html, length: 2 }))

test.each([
  ['nothing changed', ['a', 'b1', 'b2', 'c', 'b1'], 'A BB C b'],
  ['one line edited', ['a', 'b1', 'x', 'c', 'b1'], 'A b[4+2]C b'],
  ['one line added, one deleted', ['x', 'a', 'b1', 'b2', 'b1'], '[0+2]A BB b'],
  ['one line moved, text typed at both ends', ['x', 'c', 'a', 'b1', 'y'], '[0+2]C A b[8+2]'],
])('lines that the user has not edited keep their HTML: %s', (_name, shown, stored) => {
  const originals = pairOriginals(
    [
      { html: 'A', length: 2 },
      { html: ' ', length: 0 },
      { html: 'BB', length: 4 },
      { html: ' ', length: 0 },
      { html: 'C', length: 2 },
      { html: ' ', length: 0 },
      // The last line is shorter than in the editor, because Quill itself adds the final line break.
      { html: 'b', length: 1 },
    ],
    pieces('a', 'b1', 'b2', 'c', 'b1'),
  )
  const write = (index: number, length: number) => `[${index}+${length}]`
  expect(mergeOriginals(pieces(...shown), originals, write)).toBe(stored)
})
