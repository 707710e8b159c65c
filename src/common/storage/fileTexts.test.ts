import { expect, test } from 'vitest'
import { base64Of } from './dataAddress'
import { storageFileUrl } from './fileAddresses'
import { fileKindOf } from './fileKind'
import { fileSizeText } from './fileSize'

test.each([
  [undefined, ''],
  [null, ''],
  ['', ''],
  [0, '0.00KB'],
  ['1536', '1.50KB'],
  [1_023_994, '999.99KB'],
  [1_023_995, '0.98MB'],
  [1_048_576, '1.00MB'],
])('a size of %j reads "%s"', (size, text) => expect(fileSizeText(size)).toBe(text))

test('the first mark anywhere in a name gives its kind', () => {
  const names = ['Report.PDF', 'a.pdf.jpg', 'x.pptx', 'x.docx', 'x.xlsx', 'a.jpeg', 2025, undefined]
  const kinds = ['pdf', 'picture', 'presentation', 'document', 'spreadsheet', 'other', 'other', 'other']
  expect(names.map((name) => fileKindOf(name))).toEqual(kinds)
  expect(fileKindOf('Report.PDF', { matchCase: true })).toBe('other')
})

test('a file id cannot change the path or the query of its address; without one there is none', () => {
  expect(storageFileUrl('https://a.example/', '../b?c')).toBe(
    'https://a.example/storage/unauth/download/..%2Fb%3Fc',
  )
  expect(storageFileUrl('https://a.example', null)).toBe('')
})

test('Base64 is taken out of a data address, also of an empty file', () => {
  expect(['data:image/png;base64,QUJD', 'QUJD', 'data:'].map(base64Of)).toEqual(['QUJD', 'QUJD', ''])
})
