import { expect, it } from 'vitest'
import { hasSearchValue, labelNameProblem } from './queryRules'

it.each([
  [{ searchValue: '', checkedList: [], rangeStart: null }, false],
  [{ searchValue: 0 }, true],
  [{ checkedList: ['a'] }, true],
  [{ rangeEnd: '2024-05-01' }, true],
])('a search condition is active only if it contains a value: %j, %j', (condition, applied) => {
  expect(hasSearchValue({ searchKey: 'field', ...condition })).toBe(applied)
})

it('a label name must have one to twelve characters', () => {
  const problems = [0, 12, 13].map((length) => labelNameProblem('标'.repeat(length)))
  expect(problems).toEqual(['请输入标签名称！', undefined, '标签长度不能超过12个字！'])
})
