// The alumni in the alumni directory. They are people of the sample world (`simulator/world/`), with data
// about their school years.
import { crowdOf } from '../../world/seeds/crowd'
import { organs } from '../../world/seeds/organs'
import { NON_STAFF } from '../../world/types'
import { ALUMNI } from '../../world/units'
import { inTurn } from '../menus/sampleMenu'

export interface Alumnus {
  identityId: string
  userId: string
  name: string
  mobile: string
  photo?: string
  organId: string
  faculty: string
  year: string
  group: string
  city: string
  work: string
}

/** "杭州" is in this list several times, so that a search for this city finds 24 alumni. */
const cities =
  '杭州 上海 宁波 北京 苏州 深圳 杭州 南京 绍兴 成都 广州 温州 武汉 嘉兴 杭州 西安 厦门 合肥 金华'.split(' ')
const trades = '教育 信息技术 医疗 金融 制造 法律 建筑设计 媒体'.split(' ')

export const alumnusIdOf = (identityId: string): string => identityId.replace(/^identity-/, 'alumnus-')

/**
 * The secretary of the association is also an alumnus. His data are written here, because he is not one of
 * the generated alumni.
 */
const secretary: Alumnus = {
  identityId: 'identity-zhaolei',
  userId: 'user-zhaolei',
  name: '赵磊',
  mobile: '13800000005',
  photo: 'portrait-man-3',
  organId: 'organ-alumni',
  faculty: '高中部',
  year: '2008届',
  group: '高三（1）班',
  city: '宁波',
  work: '教育',
}

export function alumni(): Alumnus[] {
  const places = new Map(organs().map((organ) => [organ.organId, organ]))
  const nameOf = (id: string | undefined) => places.get(id ?? '')?.organName ?? ''
  const others = crowdOf(ALUMNI)
    .filter(({ identity }) => places.get(identity.organIds[0] ?? '')?.dataSource === NON_STAFF)
    .map(({ user, identity }, index) => {
      const [organId = ''] = identity.organIds
      const yearId = places.get(organId)?.parentId
      return {
        identityId: identity.identityId,
        userId: user.userId,
        name: user.realName,
        mobile: user.mobile,
        photo: identity.photo,
        organId,
        faculty: nameOf(places.get(yearId ?? '')?.parentId),
        year: nameOf(yearId),
        group: nameOf(organId),
        city: inTurn(cities, index),
        work: inTurn(trades, index),
      }
    })
  return [...others, secretary]
}
