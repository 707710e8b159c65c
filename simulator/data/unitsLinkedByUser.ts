// Companies that use another platform. One sample user has linked to them in the address book.
import type { LinkedUnit } from '@/mobile/api/addressBookService'
import { inTurn } from './menus/sampleMenu'

const places = ['杭州', '宁波', '绍兴', '嘉兴', '湖州', '苏州', '无锡']
const names = ['启明', '恒通', '远航', '博远', '清源']

const trades: [suffix: string, category1: string, category2: string][] = [
  ['机电设备有限公司', '制造业', '通用设备'],
  ['物流有限公司', '交通运输', ''],
  ['科技有限公司', '信息技术', '软件开发'],
  ['职业培训学校', '教育', '职业技能培训'],
  ['商贸有限公司', '', ''],
  ['建筑设计研究院（集团）股份有限公司', '科学研究和技术服务', '工程设计'],
]
const scales = ['20-99人', '100-499人', '', '500-999人']

/** Enough for two full pages of 20 units, and a third page that is not full. */
const COUNT = 45

export const unitsLinkedByUser = (): LinkedUnit[] =>
  Array.from({ length: COUNT }, (_, index) => {
    const [suffix, industryCategoryName1, industryCategoryName2] = inTurn(trades, index)
    return {
      enterpriseId: `linked-${index + 1}`,
      enterpriseName: inTurn(places, index) + inTurn(names, index) + suffix,
      enterpriseLogo: inTurn(['logo-none', 'logo-group', 'logo-second-company'], index),
      industryCategoryName1,
      industryCategoryName2,
      enterpriseScaleName: inTurn(scales, index),
    }
  })

/** The users who have linked to the units above. All other users have no linked units. */
export const usersWithLinks = ['user-wangfang']
