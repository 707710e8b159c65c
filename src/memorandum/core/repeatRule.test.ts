import { expect, test } from 'vitest'
import { moment } from '@/common/time/moment'
import type { RepeatFields } from './record'
import {
  currentRepeatRule,
  includesDay,
  noRepeat,
  repeatFieldsOf,
  repeatText,
  ruleOf,
  ruleProblem,
  withFinishType,
  withRepeatType,
  type RepeatRule,
} from './repeatRule'

const rule = (changes: Partial<RepeatRule>) => ({ ...ruleOf(noRepeat), ...changes })
const weekly = rule({
  repeatType: 'WEEKLY',
  repeatRate: '2',
  repeatWeekDay: ['WE', 'MO'],
  finishType: '1',
  repeatCount: '5',
})

test.each<[Partial<RepeatRule>, string]>([
  [{ finishType: '1' }, '永不重复'],
  [{ repeatType: 'DAILY', repeatRate: '1' }, '每天重复, 永不结束'],
  [weekly, '每2周的周三,周一重复, 5次以后结束'],
  [{ repeatType: 'WEEKLY', repeatWeekDay: ['XX'], finishType: '2' }, '每周重复, 永不结束'],
  [
    { repeatType: 'MONTHLY', repeatMonth: 15, finishType: '2', finishDate: '2023-01-31 18:00:00' },
    '每个月的15日重复, 2023-01-31 18:00:00以后结束',
  ],
  [{ repeatType: 'YEARLY', repeatRate: 3, finishType: '1', repeatCount: '0' }, '每3年重复, 0次以后结束'],
])('a repeat rule is described in words: %j as "%s"', (changes, text) =>
  expect(currentRepeatRule(rule(changes))).toBe(text),
)

test.each(['', '0', '1.5', '-2', '#'])('an invalid repeat interval counts as 1: "%s"', (repeatRate) =>
  expect(repeatFieldsOf(rule({ repeatType: 'DAILY', repeatRate }))).toMatchObject({
    repitInterval: 1,
    repitRemark: '每天重复, 永不结束',
  }),
)

test.each<[Partial<RepeatRule>, string | undefined]>([
  [{ repeatType: 'WEEKLY', finishType: '2' }, '请选择周几重复'],
  [{ repeatType: 'MONTHLY' }, '请选择几号重复'],
  [{ repeatType: 'DAILY', finishType: '1', repeatCount: '' }, '请填写重复次数'],
  [{ repeatType: 'DAILY', finishType: '1', repeatCount: '3*' }, '请填写重复次数'],
  [{ repeatType: 'DAILY', finishType: '1', repeatCount: '0' }, undefined],
  [{ repeatType: 'DAILY', finishType: '2' }, '请选择截止时间'],
  [{ repeatType: 'NEVER', finishType: '2' }, undefined],
])('an incomplete repeat rule shows what is missing: %j, %s', (changes, problem) =>
  expect(ruleProblem(rule(changes))).toBe(problem),
)

test('a repeat rule is unchanged after it was stored and loaded', () => {
  expect(repeatFieldsOf(weekly).repitWeeks).toBe('WE,MO')
  expect(ruleOf(repeatFieldsOf(weekly))).toEqual(weekly)
  expect(repeatFieldsOf(withRepeatType(weekly, 'DAILY')).repitWeeks).toBe('')
  expect(repeatFieldsOf(withRepeatType(weekly, 'NEVER'))).toEqual(noRepeat)
  expect(withFinishType(withFinishType(weekly, '2'), '1').repeatCount).toBe('')
})

test.each<[Partial<RepeatFields>, boolean]>([
  [{}, true],
  [{ repitType: 'DAILY' }, true],
  [{ repitType: 'WEEKLY', repitWeeks: 'MO,SU' }, true],
  [{ repitType: 'WEEKLY', repitWeeks: 'MO,SA' }, false],
  [{ repitType: 'WEEKLY', repitWeeks: '' }, true],
  [{ repitType: 'MONTHLY', repitDays: '15' }, true],
  [{ repitType: 'MONTHLY', repitDays: 16 }, false],
  [{ repitType: 'MONTHLY', repitDays: 0 }, true],
])('a repeat rule includes Sunday, 15 June, or leaves it out: %j, %s', (fields, isIncluded) =>
  expect(includesDay(fields, moment('2025-06-15'))).toBe(isIncluded),
)

test('a stored repeat rule without an interval or a count can still be displayed', () => {
  const stored = { ...repeatFieldsOf(weekly), repitInterval: 0, repitCount: 0, repitRemark: '' }
  expect(ruleOf({ ...stored, repitEndTime: '2025-06-18 10:00:00' }).finishDate).toBe('')
  expect(repeatText(stored)).toBe('每周的周三,周一重复, 1次以后结束')
  expect(repeatText({ ...noRepeat, repitRemark: '每天重复' })).toBe('永不重复')
})
