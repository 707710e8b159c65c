import { expect, test } from 'vitest'
import { recentOnes, visitTimeText } from './addressBook'
import { letterSections, unitSections, filterByName } from './sections'

const named = (...names: (string | undefined)[]) => names.map((name) => ({ name }))
const outline = (sections: { letter?: string; title?: string; rows: object[] }[]) =>
  sections.map(({ letter, title, rows }) => [
    letter ?? title,
    rows.map((row) => Object.values(row)[0] as string),
  ])

test('groups names by their initial letter', () => {
  const cards = named('王芳', 'bob', '曾国华', '9号楼', '单晓红', '吴敏', 'Ben', undefined)
  expect(outline(letterSections(cards, ({ name }) => name))).toEqual([
    ['', [undefined]],
    ['9', ['9号楼']],
    ['B', ['bob', 'Ben']],
    ['S', ['单晓红']],
    ['W', ['王芳', '吴敏']],
    ['Z', ['曾国华']],
  ])
})

test('the first character of a unit is not read as a surname', () => {
  const units = [{ enterpriseName: '乐普医疗' }, { enterpriseName: '粤海集团' }]
  expect(outline(unitSections(units, 'word'))).toEqual([
    ['L', ['乐普医疗']],
    ['Y', ['粤海集团']],
  ])
})

test('groups units by region or by type', () => {
  const units = [
    { enterpriseName: '甲', city: '浙江省/杭州市' },
    { enterpriseName: '乙', enterpriseCategoryName: '学校类' },
    { enterpriseName: '丙', city: '浙江省/杭州市', enterpriseCategoryName: '' },
  ]
  expect(outline(unitSections(units, 'userCategory'))).toEqual([
    ['浙江省/杭州市', ['甲', '丙']],
    ['未配置类型', ['乙']],
  ])
  expect(outline(unitSections(units, 'enterpriseCategory'))).toEqual([
    ['未配置类型', ['甲', '丙']],
    ['学校类', ['乙']],
  ])
})

test('the list of recent cards starts with the most recently opened card', () => {
  const cards = [
    { id: '1', openTime: '1693699500000' },
    { id: '2', openTime: '' },
    { id: '3' },
    { id: '4', openTime: '1693699500001' },
    { id: '5', openTime: '1693699500000' },
  ]
  expect(recentOnes(cards).map(({ id }) => id)).toEqual(['4', '1', '5'])
  expect(visitTimeText(String(new Date(2023, 8, 3, 8, 5).getTime()))).toBe('2023-9-3 08:05')
  expect([visitTimeText(''), visitTimeText('null')]).toEqual(['', ''])
})

test('a search finds all names that contain the text', () => {
  const names = filterByName(named('Bob', 'bob', '阿Bob', undefined), 'Bob', ({ name }) => name)
  expect(names).toEqual(named('Bob', '阿Bob'))
})
