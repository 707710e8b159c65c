import { expect, test } from 'vitest'
import { withoutSecretFields } from './withoutSecretFields'

const text = (value: unknown) => JSON.stringify(value)
const unit = { enterpriseId: 'unit-1', isTokenFree: true }

test.each([
  [
    'a record',
    text({ ...unit, token: 'x', personalToken: 'x', Authorization: 'x', password: 'x' }),
    text(unit),
  ],
  ['a list in a record', text({ units: [{ ...unit, token: 'x' }] }), text({ units: [unit] })],
  ['a text in a record', text({ args: text({ ...unit, token: 'x' }) }), text({ args: text(unit) })],
  ['a record with an escaped field name', '{"id":1,"to\\u006ben":"x"}', '{"id":1}'],
])('tokens and passwords are removed from a JSON text: %s', (_, given, kept) =>
  expect(withoutSecretFields(given)).toBe(kept),
)

test.each(['', 'token', '{"id": 12345678901234567890 }', '[单位] token', undefined])(
  'a text without secrets is not changed: %j',
  (given) => expect(withoutSecretFields(given)).toBe(given),
)

test('a text that is nested too deeply to be checked for secrets is removed completely', () => {
  const depth = 100_000
  const deep = `{"token":"x","deep":${'['.repeat(depth)}${']'.repeat(depth)}}`
  expect(withoutSecretFields(deep)).toBe('')
})
