import { expect, test } from 'vitest'
import { compareVersionText, hasUpdate } from './versions'

test.each([
  ['1.2', '1.10', -1],
  ['1.2', '1.2.0', 0],
  ['1.2', '1.2.1', -1],
  ['2.0', '1.9.9', 1],
  ['1.2a', '1.2b', 0],
  ['1.b', '1.a', 1],
  ['1..3', '1.0.3', 0],
  [undefined, undefined, 0],
  [2, '2.1', -1],
])('version numbers are compared part by part, not as text: %s and %s (result %i)', (a, b, order) =>
  expect(compareVersionText(a, b)).toBe(order),
)

test('an update is offered only if the installed version is older', () => {
  const installed = [{ version: '1.2' }, { version: '1.10' }, {}]
  expect(installed.map((loginInfo) => hasUpdate({ loginInfo, appReleaseVersion: '1.10' }))).toEqual([
    true,
    false,
    false,
  ])
})
