import { expect, test } from 'vitest'
import { extractBase64 } from './dataAddress'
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
])('a file size is shown in KB or MB: %j as "%s"', (size, text) => expect(fileSizeText(size)).toBe(text))

test('the kind of a file is recognised by its extension', () => {
  const names = ['Report.PDF', 'a.pdf.jpg', 'x.pptx', 'x.docx', 'x.xlsx', 'a.jpeg', 2025, undefined]
  const kinds = ['pdf', 'picture', 'presentation', 'document', 'spreadsheet', 'other', 'other', 'other']
  expect(names.map((name) => fileKindOf(name))).toEqual(kinds)
  expect(fileKindOf('Report.PDF', { matchCase: true })).toBe('other')
})

test('the download address of a file contains the escaped file id', () => {
  expect(storageFileUrl('https://a.example/', '../b?c')).toBe(
    'https://a.example/storage/unauth/download/..%2Fb%3Fc',
  )
  expect(storageFileUrl('https://a.example', null)).toBe('')
})

test('extractBase64 returns the Base64 content of a data URL', () => {
  expect(['data:image/png;base64,QUJD', 'QUJD', 'data:'].map(extractBase64)).toEqual(['QUJD', 'QUJD', ''])
})
