import { expect, test } from 'vitest'
import { nameSections } from './nameSections'

test('groups names by their initial letter', () => {
  const sections = nameSections(['曾宇轩', '单欣怡', 'bob', '9号', undefined, '曾敏'], (name) => name)
  expect(sections.map(({ letter, rows }) => [letter, rows])).toEqual([
    ['B', ['bob']],
    ['S', ['单欣怡']],
    ['Z', ['曾宇轩', '曾敏']],
    ['#', ['9号', undefined]],
  ])
})
