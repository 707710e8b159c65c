import { expect, test } from 'vitest'
import {
  groupByDayOpened,
  recentlyOpenedSessions,
  noteOf,
  searchNamesAndLastMessages,
  timeOfDay,
} from './recentChats'

const session = (sessionId: string, more: object = {}) => ({ sessionId, sessionType: '1', ...more })

test('lists a recent conversation only if it exists both on the phone and on the server', () => {
  const entries = [
    { sessionId: 'a', openTime: '2024-05-01 09:07:33' },
    { sessionId: 'gone', openTime: '2024-05-01 09:00:00' },
    { sessionId: 'a', openTime: '2024-04-30 10:00:00' },
  ]
  const chats = recentlyOpenedSessions(entries, [session('a'), session('b')])
  expect(chats.map(timeOfDay)).toEqual(['09:07', '10:00'])
})

test('groups the conversations of this year by day', () => {
  const times = [
    '2023-12-31 23:59:59',
    '2024-01-01 08:00:00',
    undefined,
    '2022-03-01 08:00:00',
    '2024-01-02 07:00:00',
  ]
  const chats = times.map((openTime, index) => ({ ...session(String(index)), openTime }))
  const groups = groupByDayOpened(chats, '2024-01-01').map(({ label, chats: group }) => [label, group.length])
  expect(groups).toEqual([
    ['2024-01-02', 1],
    ['今天', 1],
    ['更早', 2],
  ])
})

test.each([
  [{ sessionType: '1', targetEnterpriseName: '青禾' }, '·青禾'],
  [{ sessionType: '4', businessArgs: '{"taskTitle":"验收"}' }, '#验收'],
  [{ sessionType: '8', businessArgs: '{"messageContent":"{\\"briefTitle\\":\\"订单\\"}"}' }, '#订单'],
  [{ sessionType: '8', businessArgs: '{"taskTitle":' }, '#'],
])('the list of conversations shows the unit or topic of a conversation (%o: %o)', (chat, note) => {
  expect(noteOf({ sessionId: 'a', ...chat })).toBe(note)
})

test('a search finds conversations by their name or last message', () => {
  const chats = [
    session('a', { sessionName: '售前群' }),
    session('b', { lastestContent: '售前方案' }),
    session('c'),
  ]
  expect(searchNamesAndLastMessages(chats, '售前').map(({ sessionId }) => sessionId)).toEqual(['a', 'b'])
})
