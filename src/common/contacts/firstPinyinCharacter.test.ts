import { expect, test } from 'vitest'
import { firstPinyinCharacter } from './firstPinyinCharacter'

test.each([
  ['曾国华', 'Z'],
  ['尉迟恭', 'Y'],
  ['尉健行', 'W'],
  ['单晓红', 'S'],
  ['解小东', 'X'],
  [' 仇先生', 'Q'],
  ['bob', 'B'],
  ['9号楼', '9'],
  ['👨王师傅', '👨'],
  ['', ''],
])(
  'the contact list groups names by their first letter, in pinyin for Chinese names (%o: %o)',
  (name, initial) => {
    expect(firstPinyinCharacter(name)).toBe(initial)
  },
)

test('the names of units are not read as surnames', () => {
  const names = ['乐普医疗', '解放军总医院', '重庆大学', 'abb']
  expect(names.map((name) => firstPinyinCharacter(name, 'unit'))).toEqual(['L', 'J', 'C', 'A'])
})
