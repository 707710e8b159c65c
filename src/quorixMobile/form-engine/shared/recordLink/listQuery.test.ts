import { expect, it } from 'vitest'
import { buildLinkQuery, type FilterSource } from './listQuery'
import type { RecordLinkFilter } from './types'

const sources: Record<string, FilterSource> = {
  customer: { widget: { type: 'businessinput', name: '客户' }, value: { businessId: 'c1' } },
  people: { widget: { type: 'user', name: '人员' }, value: [{ identityId: 'a' }, { identityId: 'b' }] },
  empty: { widget: { type: 'businessinput', name: '项目' }, value: {} },
}
const reading = (value: string, queryOperator?: string, type = '2') => ({
  fields: [{ key: 'k', value, type, queryOperator }],
})
const query = (parts: object) => ({
  query: { command: '', customSearchMap: {}, searchValueList: [], ...parts },
})
const exact = (k: string) => query({ customSearchMap: { k } })
const blank = { searchKey: 'k', searchValue: '', checkedList: [], rangeStart: '', rangeEnd: '' }
const condition = (parts: object) => query({ searchValueList: [{ ...blank, ...parts }] })

it.each<[string, RecordLinkFilter, object]>([
  ['incomplete fields', { fields: [{ key: 'k' }, { value: 'customer' }] }, { query: {} }],
  ['a command', { command: 'open' }, query({ command: 'open' })],
  ['a fixed text', reading('在售', undefined, '1'), exact('在售')],
  ['a fixed text with an operator', reading('5', 'gt', '1'), condition({ searchValue: '5', operator: 'gt' })],
  ['a link field', reading('customer'), exact('c1')],
  ['a people field', reading('people'), exact('a,b')],
  [
    'a people field with an operator',
    reading('people', 'eq', '3'),
    condition({ checkedList: ['a', 'b'], operator: 'eq' }),
  ],
  ['a field that the form does not have', reading('gone'), query({})],
  ['an empty field', reading('empty', 'eq'), { refusal: '请先选择项目' }],
  ['an empty field that is allowed to be empty', { ...reading('empty'), relationNullCheck: true }, exact('')],
])('a record picker applies the filter from the form settings: %s', (_, filter, expected) => {
  expect(buildLinkQuery({ menu: filter }, 'menu', ({ value = '' }) => sources[value])).toEqual(expected)
})

it('the filter of one menu (record type) does not apply to the records of another menu', () => {
  expect(buildLinkQuery({ menu: reading('empty') }, 'other', () => sources.empty)).toEqual(query({}))
})
