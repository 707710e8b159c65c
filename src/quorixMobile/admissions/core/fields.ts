// All fields of the sign-up, each listed once, in the order of the form. Both the form and the confirmation
// page are rendered from these lists.
import { needsGuardianPictures, OTHER_GUARDIAN } from './checks'
import { NEEDS_RESIDENCE_PERMIT, OWNED, RENTED } from './choices'
import { DISTRICTS_OF_CITY, OWNER_RULES, type RuleGroup } from './deploymentTexts'
import type { SlotName } from './pictureSlots'
import type { Plan } from './plans'
import { RESIDENT_CARD, type FieldName, type SignUp } from './signUp'

type Condition = (signUp: SignUp, plan: Plan) => boolean

interface Conditional {
  isShown?: Condition
}

export interface Field extends Conditional {
  name: FieldName
  label: string
  placeholder: string
  /** "fixed": read-only, filled in from the pupil's account. "lines": a text box that grows with its text. */
  kind: 'fixed' | 'text' | 'lines' | 'date' | 'choice'
  /** True if the field stores a code. Its label is stored in another field, see `labelFieldOf`. */
  isCoded?: boolean
  /** Only for a choice: the code of the dictionary that lists the entries. */
  dictionary?: string
  maxLength?: number
  isOptional?: boolean
  /** True if the summary at the top of the confirmation page already shows this field. */
  isInSummary?: boolean
}

export interface Pictures extends Conditional {
  slot: SlotName
  label: string
  /** The heading above the pictures on the confirmation page. */
  confirmedLabel: string
}

export interface Note extends Conditional {
  note: string[]
  /** If set, a button below the text opens these rules for filling in the form. */
  rules?: RuleGroup | 'all'
}

export type FormItem = Field | Pictures | Note

export interface FormSection {
  title: string
  icon: string
  items: FormItem[]
}

const text = (name: FieldName, label: string, placeholder: string, maxLength: number): Field => ({
  name,
  label,
  placeholder,
  maxLength,
  kind: 'text',
})

const lines = (name: FieldName, label: string, placeholder: string, maxLength: number): Field => ({
  ...text(name, label, placeholder, maxLength),
  kind: 'lines',
})

const choice = (name: FieldName, label: string, placeholder: string, dictionary: string) => ({
  name,
  label,
  placeholder,
  dictionary,
  kind: 'choice' as const,
  isCoded: true,
})

const fixed = (name: FieldName, label: string, placeholder: string): Field => ({
  name,
  label,
  placeholder,
  kind: 'fixed',
})

const when = <Item extends FormItem>(isShown: Condition, items: Item[]) =>
  items.map((item) => ({ ...item, isShown }))

const optional = (field: Field): Field => ({ ...field, isOptional: true })
const inSummary = (field: Field): Field => ({ ...field, isInSummary: true })

const ADDRESS = '省 市 区 详细地址'
const CARD_TYPES = 'idCardType'
const RELATIONS = 'custody_relation_type'
const DISTRICTS = 'district_location'
/**
 * Marks a field whose only choices are 是 and 否 (yes and no). The choices of other fields are loaded from a
 * list on the server. The server has no list for yes and no, so nothing is loaded.
 */
export const YES_OR_NO = 'yes_or_no'

const hasResidentCard: Condition = ({ studentCardType }) => studentCardType === RESIDENT_CARD
const isTransfer: Condition = (_, { family }) => family === 'transfer'
const isOwned: Condition = ({ houseOwnType }) => houseOwnType === OWNED
const isRented: Condition = ({ houseOwnType }) => houseOwnType === RENTED

const pupil: FormItem[] = [
  inSummary(fixed('studentName', '学生姓名', '请填写学生姓名')),
  choice('studentSex', '学生性别', '请选择学生性别', 'sex'),
  { ...fixed('studentCardType', '证件类型', '请选择学生证件类型'), isCoded: true },
  inSummary(fixed('idCard', '证件号码', '请填写学生证件号码')),
  { name: 'birthDay', label: '出生日期', placeholder: '请选择出生日期', kind: 'date' },
  ...when(
    (signUp, plan) => !hasResidentCard(signUp, plan),
    [choice('studentArea', '地区', '请选择地区', 'student_area')],
  ),
  inSummary(fixed('contactNumber', '联系电话', '请填写联系电话')),
  ...when(hasResidentCard, [
    lines('nativePlace', '户籍所在地', ADDRESS, 45),
    { note: ['请根据户口薄上的地址准确填写'] },
  ]),
  ...when(
    (_, { family, planType }) => family === 'firstYear' && planType === '1',
    [text('graduateSchoolName', '毕业学校', '请填写毕业学校', 30)],
  ),
  ...when(isTransfer, [
    inSummary(choice('jiangchengEduStatus', '是否江城学籍', '请选择学籍', YES_OR_NO)),
    inSummary(text('oldSchoolName', '原学校名称', '请填写原学校名称', 25)),
    inSummary(text('oldSchoolGradeName', '原学校年级', '请填写原学校年级', 25)),
  ]),
  { slot: 'card', label: '学生证件上传', confirmedLabel: '学生证件照片' },
]

const guardians: FormItem[] = [
  text('fatherName', '监护人(一)', '请填写监护人(一)姓名', 25),
  choice('fatherCardType', '证件类型', '请选择监护人证件类型', CARD_TYPES),
  text('fatherIdCard', '证件号码', '请填写监护人证件号码', 25),
  choice('custodyOneRelationType', '与学生关系', '请选择监护人与学生关系', RELATIONS),
  ...when(
    ({ custodyOneRelationType }) => custodyOneRelationType === OTHER_GUARDIAN,
    [lines('fatherKinshipDescription', '监护情况说明', '请填写监护情况说明', 400)],
  ),
  optional(text('motherName', '监护人(二)', '请填写监护人(二)姓名', 25)),
  optional(choice('motherCardType', '证件类型', '请选择监护人证件类型', CARD_TYPES)),
  optional(text('motherIdCard', '证件号码', '请填写监护人证件号码', 25)),
  optional(choice('custodyTwoRelationType', '与学生关系', '请选择监护人与学生关系', RELATIONS)),
  ...when(
    ({ custodyTwoRelationType }) => custodyTwoRelationType === OTHER_GUARDIAN,
    [optional(lines('motherKinshipDescription', '监护情况说明', '请填写监护情况说明', 400))],
  ),
  ...when(needsGuardianPictures, [
    { slot: 'prove', label: '监护人信息照片', confirmedLabel: '监护人与学生关系证明' },
  ]),
]

const ownedHome: FormItem[] = [
  {
    note: ['请仔细阅读并严格按照提示和填写规则进行填写，请不要添加除规则要求外的额外信息。'],
    rules: 'all',
  },
  choice('houseOwnPropertyType', '房屋权属', '请选择房屋权属', 'house_own_property_type'),
  text('houseCertificateUserName', '房屋所有权人', '请填写房屋所有权人', 25),
  { note: OWNER_RULES },
  choice('houseOwnUserCardType', '证件类型', '请选择证件类型', CARD_TYPES),
  text('houseOwnUserIdCard', '证件号码', '请填写证件号码', 25),
  choice('houseOwnRelationType', '与学生关系', '请选择与学生关系', RELATIONS),
  choice('districtId', '所属区县', '请选择区县', DISTRICTS),
  choice('houseOwnNoType', '证照类型', '请选择证照类型', 'house_own_no_type'),
  text('houseOwnNo', '权证号/合同号', '请填写权证号/合同号', 45),
  { note: [], rules: '1' },
  lines('houseCertificateAddress', '房屋坐落地址', ADDRESS, 50),
  { note: [], rules: '4' },
  { slot: 'house', label: '房屋产权证照片', confirmedLabel: '房屋产权证照片' },
]

const rentedHome: FormItem[] = [
  {
    note: [
      '监护人在江城市内五区有房产，不得以房屋租赁地址进行报名，一经查实，报名核准将不通过并取消录取资格！',
    ],
  },
  choice('studentTerritoryType', '学生户籍属地', '请选择学生户籍属地', 'territory_type'),
  { note: DISTRICTS_OF_CITY },
  text('rantContractNo', '租房备案号码', '请填写租房备案号码', 25),
  text('rantUserName', '承租人姓名', '请填写承租人姓名', 20),
  { note: ['仅限于其法定监护人'] },
  choice('rantUserCardType', '证件类型', '请选择承租人证件类型', CARD_TYPES),
  text('rantUserIdCard', '证件号码', '请填写承租人证件号码', 25),
  choice('districtId', '承租房屋所属区县', '请选择承租房屋所属区县', DISTRICTS),
  lines('rantContractAddress', '承租房屋地址', ADDRESS, 50),
  { note: ['请根据房屋租赁备案上的房屋坐落地址准确填写'] },
]

const housing: FormItem[] = [
  choice('houseOwnType', '房产使用类型', '请选择房产使用类型', 'house_own_type'),
  ...when(isOwned, ownedHome),
  ...when(isRented, rentedHome),
  ...when(
    (signUp, plan) => isRented(signUp, plan) && signUp.studentTerritoryType === NEEDS_RESIDENCE_PERMIT,
    [{ slot: 'live', label: '居住证照片', confirmedLabel: '居住证照片' }],
  ),
]

export const formSections: FormSection[] = [
  { title: '学生信息', icon: 'user-o', items: pupil },
  { title: '监护人信息', icon: 'friends-o', items: guardians },
  { title: '房产信息', icon: 'wap-home-o', items: housing },
]

/**
 * Returns the grade field of a transfer. This field is not part of the form: the parent picks the grade on
 * the page with the schools, because the schools depend on the grade.
 */
export const createTransferGradeField = ({ planType }: Plan) =>
  choice('schoolGradeId', '年级', '请选择年级', planType === '0' ? 'child_grade_type' : 'middle_grade_type')

/**
 * Returns a unique key for `v-for`. The name of a field is not unique: the form contains `districtId` more
 * than once, with different labels.
 */
export function keyOf(item: FormItem): string {
  if ('slot' in item) return item.slot
  return 'note' in item ? `${item.note.join('')}${item.rules}` : item.name + item.label
}

export const shownItems = ({ items }: FormSection, signUp: SignUp, plan: Plan): FormItem[] =>
  items.filter(({ isShown }) => isShown?.(signUp, plan) ?? true)

/** The codes of all dictionaries that the form loads its choices from. */
export const dictionaryCodes = [
  ...new Set(
    formSections
      .flatMap(({ items }) => items)
      .flatMap((item) => ('dictionary' in item && item.dictionary !== YES_OR_NO ? [item.dictionary!] : [])),
  ),
]
