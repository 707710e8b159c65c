// The generated people, that is everybody who is not in `cast.ts`. They are the same on every run.
import type { Identity, User } from '../types'
import { allBranches, charts, organIdOf } from './charts'
import { postIdOf } from './ids'
import { units } from './units'
import { unusualPeople } from './unusualPeople'

// The parts of the generated names. The lengths of the lists are chosen so that a full name is only repeated
// after thousands of people. Some surnames have two pronunciations, to test lists that are sorted by
// initials.
const surnames = [
  ...'刘杨黄周徐孙马朱胡郭何林高罗郑梁谢宋唐许韩邓冯曹彭曾肖田董潘袁蔡蒋余杜叶程魏苏吕丁任卢姚沈钟姜崔谭陆范汪廖石金单解王李张',
  '欧阳',
]
const givenNames = {
  男: '伟 建国 浩然 志强 俊杰 涛 宇轩 明辉 鹏 文博 海峰 子豪 斌 晓东 嘉诚 勇 立新 泽宇 振华 凯 永康 思远 国栋 超 天佑 家豪 卫东 锐 景行'.split(
    ' ',
  ),
  女: '静 秀英 雨桐 丽娟 欣怡 婷 晓燕 梦琪 雪 佳慧 玉兰 诗涵 颖 慧敏 若曦 琳 春梅 思雨 雅雯 洁 美玲 可欣 淑华 倩 心悦 海燕 语嫣 璐 文静'.split(
    ' ',
  ),
}

const inTurn = (entries: string[], index: number) => entries[index % entries.length] ?? ''

function userNumbered(serial: number): User {
  const userSexName = serial % 2 ? '男' : '女'
  return {
    userId: `user-${serial}`,
    loginName: `member${serial}`,
    realName: inTurn(surnames, serial * 7) + inTurn(givenNames[userSexName], serial * 11),
    mobile: `${inTurn(['135', '158', '186', '177'], serial)}${10_000_000 + ((serial * 7_654_321) % 89_999_999)}`,
    userSexName,
  }
}

/** Returns the file id of a person's photo. Every third person has no photo. */
function photoOf({ userSexName }: User, serial: number) {
  if (serial % 3 === 0) return undefined
  return `portrait-${userSexName === '男' ? 'man' : 'woman'}-${(Math.floor(serial / 2) % 4) + 1}`
}

/**
 * Creates the people of a unit. The ids contain a number for the unit: the first person of "unit-3" is
 * "user-30001" with the identity "identity-30001".
 * Do not use these ids in seeds and tests, because an id may belong to another person after a change in
 * `charts.ts`. Add a person to `cast.ts` instead.
 */
export function crowdOf(enterpriseId: string): { user: User; identity: Identity }[] {
  let serial = (units.findIndex((unit) => unit.enterpriseId === enterpriseId) + 1) * 10_000
  const generated = allBranches(charts[enterpriseId]).flatMap((branch) =>
    Array.from({ length: branch.size }, (_, place) => {
      const user = userNumbered(++serial)
      const post = branch.posts[place] ?? branch.posts.at(-1)
      const identity: Identity = {
        identityId: `identity-${serial}`,
        userId: user.userId,
        enterpriseId,
        organIds: [organIdOf(branch)],
        postId: post && postIdOf(enterpriseId, post),
        role: 'member',
        photo: photoOf(user, serial),
        isInactive: serial % 100 === 4,
      }
      return { user, identity }
    }),
  )
  return [...generated, ...unusualPeople.filter(({ identity }) => identity.enterpriseId === enterpriseId)]
}
