import { expect, it } from 'vitest'
import type { ConditionLabel } from '@/quorixMobile/foundation/types/query'
import { invitesToAdd, offeredBatchButtons, offeredTopButtons } from './listRules'

/** "204:1" is button 204 with the forbidden flag "1". */
const buttons = (...codes: string[]) =>
  codes
    .map((code) => code.split(':'))
    .map(([buttonId = '', forbiddenFlag = '0']) => ({ buttonId, forbiddenFlag }))

it.each([
  [['204', '1015', '205', '1099'], ['204', '1015', '205'], true],
  [['204:1'], [], false],
  [['1015:1', '205'], ['205'], true],
])(
  'the title bar of a list shows only allowed buttons: all %j, shown %j, hint for adding a record %j',
  (all, offered, hint) => {
    expect(offeredTopButtons(buttons(...all)).map(({ buttonId }) => buttonId)).toEqual(offered)
    expect(invitesToAdd(buttons(...all))).toBe(hint)
  },
)

it.each<[ConditionLabel['forbiddenList'], number]>([
  [undefined, 1],
  [[{ buttonId: '1099', position: '12' }], 0],
  [[{ buttonId: '1099', position: ['2'] }], 0],
  [[{ buttonId: '1099', position: ['12'] }], 1],
  [[{ buttonId: '204', position: '2' }], 1],
])('a tab can hide buttons for selected records: settings %j, %i buttons left', (forbiddenList, count) => {
  const tab = { key: 'k', value: 'v', name: '', forbiddenList }
  expect(offeredBatchButtons(buttons('1099', '204'), tab)).toHaveLength(count)
})
