import { expect, it } from 'vitest'
import { checkRule, prepareRule } from './rules'
import type { FormRule } from './types'

const cases: [rule: FormRule, passing: unknown[], failing: unknown[]][] = [
  [
    { required: true },
    [0, false, '0', ['a'], { rangeStart: 0, rangeEnd: '' }],
    [undefined, null, '', [], {}, { rangeStart: '', rangeEnd: '' }, { label: [], value: [] }],
  ],
  // The same value twice: a pattern with the flag "g" must not remember where it stopped.
  [{ pattern: '/^[a-z/]+$/gi' }, ['A/b', 'A/b', ''], ['a1']],
  [{ pattern: '^\\d+$' }, ['12', 12], ['1a']],
  [{ pattern: '/(/' }, ['anything'], []],
  [{ min: '3', max: '' }, ['abc', 3, [1, 2, 3], ''], ['99', 2, [1]]],
  [{ min: 0 }, [0], [-1]],
  [{ len: 2 }, ['𠮷田'], ['田']],
  [{ type: 'number', max: 10 }, ['9.5', 10], ['11', '1x', ' ']],
  [{ type: 'integer' }, ['-3', 4], ['1.5']],
  [{ type: 'email' }, ['wang@example.cn'], ['wang@example']],
  [{ type: 'mobile' }, ['13800000000'], ['12345']],
]

it.each(cases)('gives the rule %j its meaning', (rule, passing, failing) => {
  const prepared = prepareRule({ ...rule, message: '不行' })
  expect(passing.filter((value) => checkRule(prepared, value))).toEqual([])
  expect(failing.map((value) => checkRule(prepared, value))).toEqual(failing.map(() => '不行'))
})
