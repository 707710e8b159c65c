import { expect, it } from 'vitest'
import { hasContent } from './description'

it.each([
  ['', false],
  ['<p> &nbsp;<br></p>', false],
  ['<p>说明</p>', true],
  ['<p><img src="a.png"></p>', true],
  ['<video src="a.mp4"></video>', true],
])('recognises whether a description has any text, picture or video: %j (%j)', (markup, expected) => {
  expect(hasContent(markup)).toBe(expected)
})
