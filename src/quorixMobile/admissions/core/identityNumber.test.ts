import { expect, test } from 'vitest'
import { birthDayIn, isIdentityNumber } from './identityNumber'

test.each([
  ['42010120150301000X', true],
  // A common year's 29th of February, a 31st of April, two unknown provinces: each with a right check character.
  ['42010119870229002X', false],
  ['420101198704310020', false],
  ['100101198704300020', false],
  ['910101198704300021', false],
  ['42010120150301000x', false],
  ['420104201503010001', false],
  ['420104150301000', false],
])('%s counts as an identity number: %s', (number, isValid) => expect(isIdentityNumber(number)).toBe(isValid))

test('a birth date comes only from 18 characters that hold a real one', () => {
  expect(birthDayIn('42010120150301000x')).toBe('2015-03-01')
  expect(['420101150301001', '42010119870229002X', ''].map(birthDayIn)).toEqual(Array(3).fill(undefined))
})
