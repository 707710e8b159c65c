// Units as they appear in the lists of recommended units and of followed units.
import type { Db } from '../world/db'
import type { Unit } from '../world/types'
import { allUnits } from '../world/units'

export const categoryNames: Record<Unit['kind'], string> = {
  company: '企业',
  school: '学校',
  alumni: '校友会',
}

export const categoryCodes: Record<Unit['kind'], string> = {
  company: 'E001',
  school: 'E004',
  alumni: 'E004',
}

/** The texts that are configured for the pages on which people join a unit, by the kind of unit. */
export const pageTextsOf = {
  company: {
    invitePage: { organTitle: '所在部门', organDesc: '加入后，可与同事一起处理工作' },
    applyPage: { enterpriseTitle: '单位' },
  },
  school: {
    invitePage: { organTitle: '所在年级/班级', organDesc: '加入后，可接收学校通知' },
    applyPage: { enterpriseTitle: '学校' },
  },
  alumni: {
    invitePage: { organTitle: '所在届别/班级', organDesc: '加入后，可与老同学保持联系' },
    applyPage: { enterpriseTitle: '学校' },
  },
} satisfies Record<Unit['kind'], object>

const regions: Record<string, string[]> = {
  'unit-1': ['浙江省', '杭州市', '滨江区'],
  'unit-2': ['浙江省', '杭州市', '西湖区'],
  'unit-3': ['上海市', '', '浦东新区'],
  'unit-4': ['浙江省', '杭州市', '西湖区'],
  'unit-5': ['四川省', '成都市', '双流区'],
  'registered-1': ['江苏省', '苏州市'],
}

export const regionTextOf = (enterpriseId: string): string | undefined => regions[enterpriseId]?.join('')

export function regionNamesOf(enterpriseId: string) {
  const [provinceName, cityName, districtName] = regions[enterpriseId] ?? []
  return { provinceName, cityName, districtName }
}

export const scaleNames: Record<string, string> = {
  'unit-1': '100-499人',
  'unit-2': '100-499人',
  'unit-3': '20-99人',
  'unit-4': '100-499人',
  'unit-5': '1000人以上',
}

/** A unit that is registered, but has no members and no gateway in the sample world. */
const stranger = {
  enterpriseId: 'registered-1',
  enterpriseName: '安泰电梯维保有限公司',
  enterpriseLogo: 'logo-none',
  kind: 'company',
} as const

export const listedUnits = (db: Db) =>
  [...allUnits(db), stranger].map(({ enterpriseId, enterpriseName, enterpriseLogo, kind }) => ({
    enterpriseId,
    enterpriseName,
    enterpriseLogo,
    enterpriseCategoryName: categoryNames[kind],
    ...regionNamesOf(enterpriseId),
  }))
