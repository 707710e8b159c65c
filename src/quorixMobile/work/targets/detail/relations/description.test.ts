import { expect, it } from 'vitest'
import { hasContent } from './description'

it.each([
  ['', false],
  ['<p> &nbsp;<br></p>', false],
  ['<p>说明</p>', true],
  ['<p><img src="a.png"></p>', true],
  ['<video src="a.mp4"></video>', true],
])('a description without text or media counts as empty: %j (has content: %j)', (markup, expected) => {
  expect(hasContent(markup)).toBe(expected)
})
