import { expect, test } from 'vitest'
import { trustGateways } from '@/common/http/trustedGateways'
import { safeFrameAddress, pickIn } from './externalPicker'

trustGateways('http://unit.test:8080')

test.each([
  ['https://supplier.test/#/pick', 'https://supplier.test/#/pick/a%2Fb'],
  ['http://unit.test:8080/pick', 'http://unit.test:8080/pick/a%2Fb'],
  ['http://supplier.test/pick', 'http://supplier.test/pick'],
  ['http://unit.test:8080/storage/unauth/download/7', 'http://unit.test:8080/storage/unauth/download/7'],
  ['http://unit.test:8080@supplier.test/pick', 'http://unit.test:8080@supplier.test/pick'],
  [' JavaScript:alert(1)//', undefined],
  ['data:text/html,<p>', undefined],
  ['../main/index.html', undefined],
  [undefined, undefined],
])(
  "the user's token is sent to an external picker only if its address is safe: %s, %s",
  (address, opened) => {
    expect(safeFrameAddress(address, 'a/b')).toBe(opened)
  },
)

test('the picker of an external service can return only an id and a name', () => {
  expect(pickIn({ businessId: 7, businessName: '货梯', more: 1 })).toEqual({
    businessId: '7',
    businessName: '货梯',
  })
  expect([null, 'ready', { businessId: '7' }].map(pickIn)).toEqual([undefined, undefined, undefined])
})
