import { expect, test } from 'vitest'
import { birthDayIn, isIdentityNumber } from './identityNumber'

test.each([
  ['42010120150301000X', true],
  // The next four numbers have a correct check character. Their dates do not exist (29 February 1987, 31
  // April), or their provinces are unknown.
  ['42010119870229002X', false],
  ['420101198704310020', false],
  ['100101198704300020', false],
  ['910101198704300021', false],
  ['42010120150301000x', false],
  ['420104201503010001', false],
  ['420104150301000', false],
])('checks whether an identity number is valid: %s (%s)', (number, isValid) =>
  expect(isIdentityNumber(number)).toBe(isValid),
)

test('reads the birth date from an identity number with 18 characters', () => {
  expect(birthDayIn('42010120150301000x')).toBe('2015-03-01')
  expect(['420101150301001', '42010119870229002X', ''].map(birthDayIn)).toEqual(Array(3).fill(undefined))
})
