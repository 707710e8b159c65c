import { expect, test } from 'vitest'
import { refusalForUserType, titleOf, type PlanFamily } from './plans'

const OTHER_FAMILY = '您无法进行当前类型的报名！'

test.each<[string | undefined, PlanFamily, string, string | undefined]>([
  ['MB01', 'firstYear', '0', undefined],
  ['MB02', 'firstYear', '1', undefined],
  ['MB02', 'firstYear', '0', '您无法进行小一新生的报名！'],
  ['MB01', 'transfer', '0', OTHER_FAMILY],
  ['MB04', 'transfer', '1', undefined],
  ['MB03', 'firstYear', '0', OTHER_FAMILY],
  [undefined, 'transfer', '0', undefined],
  [undefined, 'transfer', '1', '您无法进行初中转学学生的报名！'],
  ['MB01', 'firstYear', '7', '您无法进行初一新生的报名！'],
])(
  'users can sign up only for admission plans that match their user type: user type %s, %s plan "%s" (%s)',
  (businessType, family, planType, refusal) =>
    expect(refusalForUserType({ family, planType }, businessType)).toBe(refusal),
)

test('the page title shows what the user signs up for', () => {
  expect(titleOf({ family: 'firstYear', planType: '1' }, '2')).toBe('初一新生第二批次志愿报名')
  expect(titleOf({ family: 'transfer', planType: '0' }, '')).toBe('小学转学学生志愿报名')
})
