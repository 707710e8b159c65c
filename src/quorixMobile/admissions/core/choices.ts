import type { DictEntry } from '../../foundation/api/systemApi'
import type { FieldName, SignUp } from './signUp'

export type ChoiceEntry = Pick<DictEntry, 'label' | 'value'>

const oddNameFields = new Map<FieldName, FieldName>([
  ['districtId', 'districtName'],
  ['schoolGradeId', 'enrollSchoolGradeName'],
])

/** Each coded field has a companion that holds the label of its code. */
export const nameFieldOf = (field: FieldName) => oddNameFields.get(field) ?? (`${field}Name` as FieldName)

const emptied = (...fields: FieldName[]): SignUp => Object.fromEntries(fields.map((field) => [field, '']))

export const OWNED = '0'
export const RENTED = '1'

const housingOfOtherType = new Map([
  [
    OWNED,
    emptied(
      'rantUserName',
      'rantUserCardType',
      'rantUserCardTypeName',
      'rantUserIdCard',
      'liveCardFileId',
      'studentTerritoryType',
      'studentTerritoryTypeName',
      'rantContractNo',
      'rantContractAddress',
      'districtId',
      'districtName',
    ),
  ],
  [
    RENTED,
    emptied(
      'houseCertificateFileId',
      'houseCertificateUserName',
      'houseOwnUserCardType',
      'houseOwnUserCardTypeName',
      'houseOwnUserIdCard',
      'houseCertificateAddress',
      'districtId',
      'districtName',
      'houseOwnNo',
      'houseOwnPropertyType',
      'houseOwnPropertyTypeName',
    ),
  ],
])

/** For these the office enters a certificate number of its own. */
const PROPERTY_WITHOUT_NUMBER = ['地产', '军产', '其他']

export const NEEDS_RESIDENCE_PERMIT = '1'

function followUpsOf(field: FieldName, { value, label }: ChoiceEntry): SignUp {
  if (field === 'houseOwnType') return housingOfOtherType.get(value) ?? {}
  if (field === 'studentTerritoryType' && value !== NEEDS_RESIDENCE_PERMIT) return emptied('liveCardFileId')
  if (field === 'houseOwnPropertyType')
    return { houseOwnNo: PROPERTY_WITHOUT_NUMBER.includes(label) ? '0000' : '' }
  return {}
}

/** What changes in the sign-up when this entry is picked for the field. */
export const changesByChoice = (field: FieldName, entry: ChoiceEntry): SignUp => ({
  [field]: entry.value,
  [nameFieldOf(field)]: entry.label,
  ...followUpsOf(field, entry),
})

export const changesByClearing = (field: FieldName): SignUp => emptied(field, nameFieldOf(field))
