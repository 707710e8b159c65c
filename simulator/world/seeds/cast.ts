// The people whom seeds and tests mention by name. Their accounts are in `data/accounts.ts`.
import { pupils } from '../../data/admissions/pupils'
import type { Identity, User } from '../types'
import { postIdOf } from './ids'
import { ALUMNI, COMPANY, LARGE_COMPANY, SCHOOL, SECOND_COMPANY } from './units'

const user = (
  loginName: string,
  realName: string,
  mobile: string,
  userSexName: User['userSexName'],
): User => ({
  userId: `user-${loginName}`,
  loginName,
  realName,
  mobile,
  userSexName,
})

export const castUsers: User[] = [
  user('wangfang', '王芳', '13800000001', '女'),
  user('liqiang', '李强', '13800000002', '男'),
  user('zhangmin', '张敏', '13800000003', '女'),
  user('chenjie', '陈杰', '13800000004', '男'),
  user('zhaolei', '赵磊', '13800000005', '男'),
  user('sunyue', '孙悦', '13800000006', '女'),
  user('zhouwen', '周文', '13800000007', '男'),
  user('wuhao', '吴昊', '13800000008', '男'),
  user('xuning', '许宁', '13800000019', undefined),
  user('hejing', '何静', '13800000020', '女'),
  ...pupils,
]

interface Part
  extends
    Pick<Identity, 'enterpriseId' | 'organIds'>,
    Partial<Pick<Identity, 'identityId' | 'role' | 'photo'>> {
  loginName: string
  post: string
}

/**
 * The memberships of `castUsers` in units. A person can have several identities, and signs in with the first
 * one. The id of the first identity is created from the login name. Every other identity needs an
 * `identityId`.
 */
const parts: Part[] = [
  {
    loginName: 'wangfang',
    enterpriseId: COMPANY,
    organIds: ['organ-sales'],
    post: '销售总监',
    photo: 'portrait-woman-1',
    role: 'admin',
  },
  {
    loginName: 'liqiang',
    enterpriseId: COMPANY,
    organIds: ['organ-sales'],
    post: '客户经理',
    photo: 'portrait-man-1',
  },
  {
    loginName: 'zhangmin',
    enterpriseId: COMPANY,
    organIds: ['organ-office', 'organ-finance'],
    post: '办公室主任',
    photo: 'portrait-woman-2',
  },
  { loginName: 'chenjie', enterpriseId: COMPANY, organIds: ['organ-product'], post: '架构师' },
  {
    loginName: 'zhaolei',
    enterpriseId: ALUMNI,
    organIds: ['organ-alumni', 'organ-alumni-office'],
    post: '秘书长',
    photo: 'portrait-man-3',
    role: 'admin',
  },
  {
    loginName: 'sunyue',
    enterpriseId: SECOND_COMPANY,
    organIds: ['organ-trade-office'],
    post: '总经理',
    photo: 'portrait-woman-3',
    role: 'admin',
  },
  {
    loginName: 'wangfang',
    identityId: 'identity-wangfang-trade',
    enterpriseId: SECOND_COMPANY,
    organIds: ['organ-trade-export'],
    post: '销售顾问',
    photo: 'portrait-woman-1',
  },
  {
    loginName: 'zhouwen',
    enterpriseId: SCHOOL,
    organIds: ['organ-school-head'],
    post: '校长',
    photo: 'portrait-man-4',
    role: 'admin',
  },
  {
    loginName: 'wuhao',
    enterpriseId: LARGE_COMPANY,
    organIds: ['organ-group-head'],
    post: '总裁',
    photo: 'portrait-man-2',
    role: 'admin',
  },
]

const memberships = parts.map(({ loginName, post, ...part }): Identity => ({
  identityId: `identity-${loginName}`,
  userId: `user-${loginName}`,
  postId: postIdOf(part.enterpriseId, post),
  role: 'member',
  ...part,
}))

// People who are members of no unit. 许宁 (xuning) and 何静 (hejing) have no business gateway. 何静 has invitations
// from three units. The pupils use the gateway of a school.
const withoutUnit = ['xuning', 'hejing', ...pupils.map((pupil) => pupil.loginName)].map(
  (loginName): Identity => ({
    identityId: `identity-${loginName}`,
    userId: `user-${loginName}`,
    enterpriseId: '',
    organIds: [],
    role: 'member',
  }),
)

export const castIdentities = [...memberships, ...withoutUnit]

export const castPostNames = (enterpriseId: string): string[] =>
  parts.filter((part) => part.enterpriseId === enterpriseId).map(({ post }) => post)
