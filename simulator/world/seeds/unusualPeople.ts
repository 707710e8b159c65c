// People with unusual data, for example with three organisations, without a mobile number, or with markup in
// the name. They have no account. Lists show them after the generated people.
import type { Identity, User } from '../types'
import { postIdOf } from './ids'
import { ALUMNI, SECOND_COMPANY } from './units'

function member(
  loginName: string,
  realName: string,
  mobile: string,
  enterpriseId: string,
  organIds: string[],
  post: string,
  more: Partial<Identity> = {},
): { user: User; identity: Identity } {
  const userId = `user-${loginName}`
  const postId = postIdOf(enterpriseId, post)
  return {
    user: { userId, loginName, realName, mobile, userSexName: undefined },
    identity: {
      identityId: `identity-${loginName}`,
      userId,
      enterpriseId,
      organIds,
      postId,
      role: 'member',
      ...more,
    },
  }
}

const inThree = ['organ-trade-buying', 'organ-trade-export', 'organ-trade-store']

export const unusualPeople = [
  member('helan', '贺兰', '13800000031', SECOND_COMPANY, inThree, '采购专员', { photo: 'portrait-woman-4' }),
  member('qinlang', '秦朗', '13800000032', SECOND_COMPANY, ['organ-trade-export'], '外贸业务员', {
    isInactive: true,
  }),
  member('fangyuan', '方圆', '', SECOND_COMPANY, ['organ-trade-export'], '外贸业务员'),
  member('anna', 'Anna <b>Lee</b>', '13800000034', SECOND_COMPANY, ['organ-trade-export'], '外贸业务员'),
  member('bob', 'Bob Chen', '13800000035', ALUMNI, ['organ-alumni-1'], '校友'),
  member('nine', '9号校友', '13800000036', ALUMNI, ['organ-alumni-1'], '校友'),
  member('lujia', '陆佳', '13800000037', ALUMNI, ['organ-alumni-1'], '校友', { photo: 'portrait-woman-2' }),
  member('yefan', '叶帆', '13800000038', ALUMNI, ['organ-alumni-1'], '校友', { isInactive: true }),
]
