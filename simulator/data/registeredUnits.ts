// Units that every user can find in the registry. They have no members and no data in the sample world.
import type { RegistryUnitHit } from '@/smallModules/api/unitRegistryApi'
import { inTurn } from './menus/sampleMenu'

export interface RegisteredUnit extends RegistryUnitHit {
  industryCategory1: string
  industryCategory2: string
  province: string
  city: string
  district: string
}

/**
 * The industry codes have to exist in the registry dictionaries, where they are built from
 * positions: 'I402' is the second child of the fourth category.
 */
const trades: [suffix: string, category: string, industry: string][] = [
  ['软件有限公司', 'E001', 'I101'],
  ['精密机械有限公司', 'E001', 'I202'],
  ['实验小学', 'E004', 'I402'],
  ['电子商务有限公司', 'E001', 'I302'],
  ['装饰工程有限公司', 'E001', 'I602'],
  ['快递服务站', 'E001', 'I502'],
  ['餐饮行业协会', 'E003', 'I70'],
]
const names = '天目 西溪 富春 良渚 苕溪 之江 南屏 龙井 九溪'.split(' ')
/**
 * Province, city and district. The last city has no district to choose, so its district is empty.
 */
const places = [
  ['330000', '330100', '330108'],
  ['330000', '330200', '330203'],
  ['310000', '310100', '310115'],
  ['440000', '441900', ''],
]

/**
 * 63 is 9 names times 7 trades. The trade changes with each row and the name after every 7 rows,
 * so index 8 combines the second name with the second trade.
 */
export const registeredUnits = (): RegisteredUnit[] =>
  Array.from({ length: 63 }, (_, index) => {
    const [suffix, enterpriseCategory, industry] = inTurn(trades, index)
    const [province = '', city = '', district = ''] = inTurn(places, index)
    // The first two characters plus '0' give the top category: 'I402' belongs to 'I40'. 'I70' is
    // itself a top category, so its second category stays empty.
    return {
      enterpriseId: `found-${index + 1}`,
      enterpriseName: inTurn(names, Math.floor(index / trades.length)) + suffix,
      enterpriseLogo: index % 3 ? '' : 'logo-group',
      enterpriseCategory,
      industryCategory1: industry.slice(0, 2) + '0',
      industryCategory2: industry.endsWith('0') ? '' : industry,
      province,
      city,
      district,
    }
  })
