import { expect, test } from 'vitest'
import { isHouseInAnotherStreet, readLocation } from './locationValue'

const office = { lng: 120, lat: 30, locationName: '', addressComponents: { street: '文三路' } }

test('a stored place without details can be read', () => {
  const place = readLocation({ lng: 120, lat: 30, locationName: '东门', addressComponents: null })
  expect(isHouseInAnotherStreet('江南大道588号', place)).toBe(true)
})

test.each([
  ['江南大道588号', true],
  ['滨江区江南大道 588 号3楼', true],
  ['长江路88-1号', true],
  ['帽儿胡同13号', true],
  ['杭州市文三路88号3楼', false],
  ['西湖街道办事处3楼', false],
  ['商业街2号门', false],
  ['通道3号', false],
])('"%s" is the address of a house in another street than 文三路: %s', (text, expected) => {
  expect(isHouseInAnotherStreet(text, office)).toBe(expected)
})

test.each([
  ['whose address could not be loaded', {}, true],
  ['outside of all streets', { province: '浙江省', street: '' }, false],
])(
  'a place %s does not stay when the user types the address of a house: %j, %s',
  (_, addressComponents, expected) => {
    const place = { ...office, addressComponents }
    expect(isHouseInAnotherStreet('江南大道588号', place)).toBe(expected)
    expect(isHouseInAnotherStreet('3号楼门口', place)).toBe(false)
  },
)
