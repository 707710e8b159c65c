// Pupils whose parents sign them up for a school. Each pupil has an account for signing in, for example with
// the login name "pupil-first".
import { SCHOOL } from '../../world/seeds/units'
import type { User } from '../../world/types'

const RESIDENT_CARD = '1'
const PASSPORT = '3'

type Details = Pick<User, 'realName' | 'mobile' | 'userSexName' | 'businessType' | 'idCard' | 'idCardType'>

/** Creates a pupil. Pupils are not members of the school, but they can use its server as guests. */
const pupil = (name: string, details: Details): User => ({
  userId: `user-${name}`,
  loginName: name,
  hostUnitId: SCHOOL,
  idCardType: RESIDENT_CARD,
  ...details,
})

/**
 * To add a pupil, add an entry here. To open a page as this pupil, use the identity "identity-" + login name,
 * for example "identity-pupil-first".
 */
export const pupils: User[] = [
  pupil('pupil-first', {
    realName: '刘子涵',
    mobile: '13800000041',
    userSexName: '女',
    businessType: 'MB01',
    idCard: '420102202005141024',
  }),
  pupil('pupil-admitted', {
    realName: '许一诺',
    mobile: '13800000049',
    userSexName: '女',
    businessType: 'MB01',
    idCard: '420102202003171048',
  }),
  pupil('pupil-middle', {
    realName: '陈雨桐',
    mobile: '13800000042',
    userSexName: '女',
    businessType: 'MB02',
    idCard: '420104201409232043',
  }),
  pupil('pupil-transfer', {
    realName: '黄浩宇',
    mobile: '13800000043',
    userSexName: '男',
    businessType: 'MB03',
    idCard: '420106201706113019',
  }),
  pupil('pupil-middle-transfer', {
    realName: '周思远',
    mobile: '13800000044',
    userSexName: '男',
    businessType: 'MB04',
    idCard: '420105201304081054',
  }),
  pupil('pupil-without-type', {
    realName: '吴嘉诚',
    mobile: '13800000045',
    userSexName: '男',
    idCard: '420103202009272036',
  }),
  pupil('pupil-passport', {
    realName: '林安娜',
    mobile: '13800000046',
    userSexName: '女',
    businessType: 'MB01',
    idCard: 'E20458817',
    idCardType: PASSPORT,
  }),
  pupil('pupil-old-number', {
    realName: '郑一鸣',
    mobile: '13800000047',
    userSexName: '男',
    businessType: 'MB02',
    idCard: '420101150301001',
  }),
  pupil('pupil-late', {
    realName: '谢语嫣',
    mobile: '13800000048',
    userSexName: '女',
    businessType: 'MB01',
    idCard: '420111202001083038',
  }),
]
