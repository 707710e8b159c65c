import { expect, test } from 'vitest'
import { timeSpanText } from './detailRules'

test.each([
  ['2022-11-07 09:05:00', '2022-11-07 10:00:00', '2022/11/07 09:05-10:00'],
  ['2022-12-31 22:00:00', '2023-01-01 02:00:00', '2022/12/31 22:00-01/01 02:00'],
  ['2022-11-07 09:05:00', '2023-11-07 10:00:00', '2022/11/07 09:05-11/07 10:00'],
  ['2022-11-07 09:05:00', null, '2022/11/07 09:05'],
  [null, null, ''],
])('the period from %s to %s is displayed as "%s"', (startTime, endTime, text) => {
  expect(timeSpanText({ startTime, endTime })).toBe(text)
})
