import { expect, test } from 'vitest'
import { changesByChoice } from './choices'
import type { FieldName, SignUp } from './signUp'

test.each<[FieldName, string, string, SignUp, FieldName[]]>([
  ['districtId', 'linjiang', '临江区', { districtId: 'linjiang', districtName: '临江区' }, ['houseOwnNo']],
  ['houseOwnType', '0', '自有', { rantUserName: '', liveCardFileId: '', districtId: '' }, ['houseOwnNo']],
  [
    'houseOwnType',
    '1',
    '租赁',
    { houseOwnNo: '', houseCertificateFileId: '', districtName: '' },
    ['houseOwnRelationType', 'houseOwnNoType'],
  ],
  ['houseOwnPropertyType', '3', '军产', { houseOwnNo: '0000' }, []],
  ['houseOwnPropertyType', '1', '国有产权', { houseOwnNo: '' }, []],
  ['studentTerritoryType', '0', '江城市户籍', { liveCardFileId: '' }, []],
  [
    'studentTerritoryType',
    '1',
    '非江城市户籍',
    { studentTerritoryTypeName: '非江城市户籍' },
    ['liveCardFileId'],
  ],
])(
  'choosing an option in the sign-up form updates the fields that depend on it: %s = "%s" (%s)',
  (field, value, label, changed, kept) => {
    const changes = changesByChoice(field, { value, label })
    expect(changes).toMatchObject({ [field]: value, ...changed })
    for (const other of kept) expect(changes).not.toHaveProperty(other)
  },
)
