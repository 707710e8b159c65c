import { expect, test } from 'vitest'
import type { MemoBaseInfo } from './record'
import { presetReminders, storedReminders, withFirstReminder, withSecondReminder } from './reminders'

const never = { id: 'never', name: '不提醒', leadTime: -1 }
const five = { id: '5', name: '提前5分钟', leadTime: 5 }
const hour = { id: '60', name: '提前1小时', leadTime: 60 }

const first = withFirstReminder
const second = withSecondReminder
const fresh = presetReminders(never)
const stored = (base: Partial<MemoBaseInfo>) => storedReminders(base)

test.each([
  ['a first one shows the second row', first(fresh, hour), ['60', 'never', true]],
  ['a shorter second moves up', second(first(fresh, hour), five), ['5', '60', true]],
  ['a longer first moves down', first(second(first(fresh, five), five), hour), ['5', '60', true]],
  ['none as the second stays there', second(first(fresh, hour), never), ['60', 'never', true]],
  ['none as the first ends both', first(second(first(fresh, five), hour), never), ['never', '', false]],
  ['a preset one counts as no lead time', first(presetReminders(hour), five), ['60', '5', true]],
  [
    'an empty stored second does not move up',
    first(stored({ remindId: 'never', remindName: '不提醒', remindId2: '' }), five),
    ['5', '', true],
  ],
])('%s', (_, reminders, expected) =>
  expect([reminders.first.id, reminders.second.id, reminders.showsSecond]).toEqual(expected),
)
