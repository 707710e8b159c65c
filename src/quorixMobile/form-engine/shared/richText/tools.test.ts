import { expect, test } from 'vitest'
import { linkAddress } from './tools'

test.each([
  ['example.com', 'https://example.com'],
  ['mailto:a@example.com', 'mailto:a@example.com'],
  ['链接: https://pan.example.com/s/1abc 提取码: 8888', 'https://pan.example.com/s/1abc'],
  ['', ''],
])('a link in a rich text gets a complete address: %s', (typed, address) => {
  expect(linkAddress(typed)).toBe(address)
})
