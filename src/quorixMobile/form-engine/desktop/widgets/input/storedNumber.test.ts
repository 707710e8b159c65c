import { expect, test } from 'vitest'
import { storedNumber } from './storedNumber'

test.each([
  ['12.50', 12.5],
  ['1.', 1],
  ['-3', -3],
  ['0', 0],
  ['0.5', 0.5],
  ['', ''],
  ['-', '-'],
  ['0571', '0571'],
  ['330106199001011234', '330106199001011234'],
])('a numeric input stores numbers, but keeps codes as text: "%s", %j', (typed, stored) => {
  expect(storedNumber(typed)).toBe(stored)
})
