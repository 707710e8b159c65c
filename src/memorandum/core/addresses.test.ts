import { expect, test } from 'vitest'
import { editRoute, readStartTimeSegment, standaloneDetailRoute } from './addresses'

test('ids and times in a URL are percent-encoded', () => {
  const target = { clickModel: 'sch', id: 'm1', dealFlag: '0', selectType: '1', curTab: '1' }
  expect(standaloneDetailRoute({ ...target, startTime: '2022-11-07 09:30:00' })).toBe(
    '/showDetails/sch/m1/0/2022-11-07%2009:30:00/1/1',
  )
  expect(editRoute({ ...target, id: '../x', startTime: null, isCur: '0' })).toBe(
    '/editDetails/sch/..%2Fx/1/%20/0/1',
  )
})

test.each([
  ['2022-11-07 09:30:00', '2022-11-07 09:30:00'],
  ['2022-11-07%09:30:00', '2022-11-07 09:30:00'],
  [decodeURIComponent('2022-11-07%09:30:00'), '2022-11-07 09:30:00'],
  [decodeURIComponent('2022-11-07%20:30:00'), '2022-11-07 20:30:00'],
  [' ', ''],
])('the start time of a memo is read from the URL: %j as %j', (parameter, start) => {
  expect(readStartTimeSegment(parameter)).toBe(start)
})
