import { expect, test } from 'vitest'
import { pathWithoutCodes, withoutSecrets } from './secrets'

test.each<[string, unknown]>([
  ['a stored user', { key: 'user', value: { realName: 'kept', token: 's3cret', personalToken: 's3cret' } }],
  ['JSON text inside a record', { msg: JSON.stringify([{ name: 'kept', newPwd: 's3cret' }]) }],
  ['a query record', { query: { mobile: 'kept', validateCode: 's3cret', password: 's3cret' } }],
  ['a query in an address', { localUrl: 'index.html#/a?title=kept&token=s3cret' }],
  ['a record in a query', { localUrl: `#/kept?user=${encodeURIComponent('{"token":"s3cret"}')}` }],
  ['a token as a path segment', { tokenFlag: 'kept', localUrl: 'index.html#/a/Bearer%20s3cret.1' }],
])('the log hides secrets, but shows everything else (%s)', (_, payload) => {
  const shown = JSON.stringify(withoutSecrets(payload))
  expect(shown).not.toContain('s3cret')
  expect(shown).toContain('kept')
})

test('the request log hides verification codes', () => {
  expect(pathWithoutCodes('/registry/verify/13800000001/123456')).toBe('/registry/verify/13800000001/•••')
})
