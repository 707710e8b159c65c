import { expect, test } from 'vitest'
import type { MemoBaseInfo } from './record'
import {
  presetReminders,
  storedReminders,
  sortedWithFirstReminder,
  sortedWithSecondReminder,
} from './reminders'

const never = { id: 'never', name: '不提醒', leadTime: -1 }
const five = { id: '5', name: '提前5分钟', leadTime: 5 }
const hour = { id: '60', name: '提前1小时', leadTime: 60 }

const first = sortedWithFirstReminder
const second = sortedWithSecondReminder
const fresh = presetReminders(never)
const stored = (base: Partial<MemoBaseInfo>) => storedReminders(base)

test.each([
  ['choosing a first reminder shows the row for a second one', first(fresh, hour), ['60', 'never', true]],
  [
    'a second reminder with a shorter lead time becomes the first',
    second(first(fresh, hour), five),
    ['5', '60', true],
  ],
  [
    'a first reminder with a longer lead time becomes the second',
    first(second(first(fresh, five), five), hour),
    ['5', '60', true],
  ],
  [
    '"no reminder" stays second if it is chosen as the second',
    second(first(fresh, hour), never),
    ['60', 'never', true],
  ],
  [
    '"no reminder" as the first removes both',
    first(second(first(fresh, five), hour), never),
    ['never', '', false],
  ],
  ['a preset reminder counts as having no lead time', first(presetReminders(hour), five), ['60', '5', true]],
  [
    'an empty second reminder of a stored memo does not become the first',
    first(stored({ remindId: 'never', remindName: '不提醒', remindId2: '' }), five),
    ['5', '', true],
  ],
])(
  'the first and second reminder of a memo are correct after one of them is changed: %s',
  (_, reminders, expected) =>
    expect([reminders.first.id, reminders.second.id, reminders.showsSecond]).toEqual(expected),
)
